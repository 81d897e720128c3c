import type { IncomingMessage, ServerResponse } from "node:http";
import type { GameServer } from "./gameServer";
import { Refusal } from "./refusal";

/** Maximum size of a request's body, in bytes. */
const maxBodyBytes = 10_000;

/**
 * Returns the HTTP handler of the game server. It replies to every request, and no error in a request stops the
 * server.
 */
export function httpHandler(server: GameServer) {
  return async (request: IncomingMessage, response: ServerResponse): Promise<void> => {
    const reply = (status: number, body: object) => {
      response.writeHead(status, { "Content-Type": "application/json" });
      response.end(JSON.stringify(body));
    };
    try {
      const { url = "", headers } = request;
      const body = await readJson(request);
      reply(200, await server.answer(url, headers.authorization ?? "", body));
    } catch (error) {
      if (error instanceof Refusal) reply(error.status, { msg: error.message, ...error.details });
      else {
        console.error(error);
        reply(500, { msg: "The server has stumbled over your request." });
      }
    }
  };
}

async function readJson(request: IncomingMessage): Promise<unknown> {
  // Accept only JSON. Browsers don't let another website send JSON here without a CORS permission, which Vite gives
  // only to pages on this machine.
  if (request.method !== "POST" || !request.headers["content-type"]?.startsWith("application/json"))
    throw new Refusal(405, "This server takes JSON by POST.");
  const parts: Buffer[] = [];
  let size = 0;
  for await (const part of request) {
    size += part.length;
    if (size > maxBodyBytes) throw new Refusal(413, "This is more than a game.");
    parts.push(part);
  }
  try {
    return JSON.parse(String(Buffer.concat(parts)));
  } catch {
    throw new Refusal(400, "This is no JSON.");
  }
}
