import { relative } from "node:path";
import type { ViteDevServer } from "vite";
import { AccountFile } from "./accounts";
import { GameServer } from "./gameServer";
import { httpHandler } from "./http";
import { buildRules, type Check } from "./rules";

/** Starts the game server as a part of Vite's development server, and returns its HTTP handler. */
export function openGameServer({ watcher, config }: ViteDevServer) {
  const ledger = new AccountFile("server/accounts.json");
  // If the accounts are damaged, log the error and start anyway, because the game also works without an account.
  try {
    ledger.read();
  } catch (error) {
    config.logger.error(String(error));
  }

  let rules: Promise<Check> | undefined;
  // After any change in src/, rebuild the rules before the next check. Otherwise the server would check new games
  // with old rules.
  watcher.on("change", (file) => {
    if (/^src[\\/]/.test(relative(config.root, file))) rules = undefined;
  });
  const check: Check = async (...game) => {
    rules ??= buildRules();
    try {
      return await (await rules)(...game);
    } catch (error) {
      // If the rules couldn't be built, try again for the next game.
      rules = undefined;
      throw error;
    }
  };
  return httpHandler(new GameServer(ledger, check));
}
