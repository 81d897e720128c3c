import { relative } from "node:path";
import type { ViteDevServer } from "vite";
import { Ledger } from "./accounts";
import { door } from "./door";
import { GameServer } from "./gameServer";
import { buildRules, type Check } from "./rules";

/** The game server that the page's own brings along. */
export function openGameServer({ watcher, config }: ViteDevServer) {
  const ledger = new Ledger("server/accounts.json");
  // Whoever has no account can play all the same.
  try {
    ledger.read();
  } catch (error) {
    config.logger.error(String(error));
  }

  let rules: Promise<Check> | undefined;
  // Who changes a rule plays by the new one at once, and so does the server.
  watcher.on("change", (file) => {
    if (/^src[\\/]/.test(relative(config.root, file))) rules = undefined;
  });
  const check: Check = async (...game) => {
    rules ??= buildRules();
    try {
      return await (await rules)(...game);
    } catch (error) {
      // Rules that could not be made are made anew for the next game.
      rules = undefined;
      throw error;
    }
  };
  return door(new GameServer(ledger, check));
}
