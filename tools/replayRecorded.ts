// Reads recorded games from standard input, replays them in that order, and prints those that end differently.
// `npm run soak` runs this in a fresh process.
import { createHash } from "node:crypto";
import { readFileSync } from "node:fs";
import { fileURLToPath } from "node:url";
import { serialize } from "node:v8";
import { type Game, replayGame, type Start } from "../src/logic/testing/play";

/** A recorded game, and how it ended. */
export interface RecordedGame {
  start: Start;
  history: string;
  /** Hash of the game's final state, its score and how many random numbers it has used. */
  fingerprint: string;
}

export function fingerprintOf({ state, score, draws }: Game): string {
  return createHash("sha1")
    .update(JSON.stringify([score, draws, ...state]))
    .digest("hex");
}

if (process.argv[1] === fileURLToPath(import.meta.url)) {
  const memories = JSON.parse(readFileSync(0, "utf8")) as RecordedGame[];
  const others = memories.flatMap((memory) => {
    const game = replayGame(memory);
    return fingerprintOf(game) === memory.fingerprint ? [] : game;
  });
  process.stdout.write(serialize(others));
}
