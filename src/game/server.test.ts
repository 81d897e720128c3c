import { createServer, type IncomingHttpHeaders } from "node:http";
import type { AddressInfo } from "node:net";
import { afterAll, beforeAll, expect, test } from "vitest";
import { memoryStore } from "../platform/store";
import { Server } from "./server";
import { MyStorage } from "./storage";

/** What came in last, and what goes out next. */
let asked: { url?: string; headers: IncomingHttpHeaders; body: string };
let answer: { status: number; body: string };
const host = createServer(async (request, response) => {
  const parts: Buffer[] = [];
  for await (const part of request) parts.push(part);
  asked = { url: request.url, headers: request.headers, body: String(Buffer.concat(parts)) };
  response.writeHead(answer.status).end(answer.body);
});
const storage = new MyStorage(memoryStore({ jwtToken: "secret", userId: "u" }));
let server: Server;

beforeAll(async () => {
  await new Promise<void>((ready) => host.listen(0, "127.0.0.1", ready));
  server = new Server(`http://127.0.0.1:${(host.address() as AddressInfo).port}`, storage);
});
afterAll(() => host.close());

test("a request names its sender by the bare token, and keeps a place for what is missing", async () => {
  answer = { status: 200, body: "{}" };
  await server.login("Ann", "anonymous");
  expect([asked.url, asked.headers.authorization, asked.body]).toEqual([
    "/auth/playservices/",
    undefined,
    '{"displayName":"anonymous","playerId":"Ann","tutorialBeast":null,"tutorialItem":null,"tutorialLevel":null,"clientVersion":"1.20"}',
  ]);
  await server.saveGame({ activeGameId: "s1", history: "88", blurCount: 0 });
  expect([asked.headers.authorization, asked.body]).toEqual([
    "secret",
    '{"userId":"u","activeGameId":"s1","history":"88","blurCount":0}',
  ]);
});

test.each([
  [200, '{"xp":"12","hero":5,"userProfile":[],"other":1}', { ok: true, reply: { xp: 12, other: 1 } }],
  [202, '{"msg":"Later."}', { ok: true, reply: { msg: "Later." } }],
  [200, "<html>", { ok: false, reply: undefined }],
  [200, "null", { ok: false, reply: undefined }],
  [400, '{"msg":"No."}', { ok: false, reply: { msg: "No." } }],
  [500, "", { ok: false, reply: undefined }],
])(
  "an answer of %i with %s is read once, and nothing in it is taken on trust",
  async (status, body, read) => {
    answer = { status, body };
    expect(await server.checkIn()).toEqual({ ...read, status });
  },
);

test("without a server every request fails at once", async () => {
  expect(await new Server(undefined, storage).startGame()).toEqual({ ok: false });
});
