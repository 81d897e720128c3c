// Replays the games that it reads, in their order, and answers those that end otherwise than they are remembered.
import { createHash } from "node:crypto";
import { readFileSync } from "node:fs";
import { fileURLToPath } from "node:url";
import { type Game, replayGame, type Start } from "../src/logic/testing/play";

export interface Memory {
  start: Start;
  history: string;
  /** The whole state of the game at its end, in short. */
  mark: string;
}

export function mark({ portrait, score, draws }: Game): string {
  return createHash("sha1")
    .update([score, draws, ...portrait].join("\n"))
    .digest("hex");
}

if (process.argv[1] === fileURLToPath(import.meta.url)) {
  const memories = JSON.parse(readFileSync(0, "utf8")) as Memory[];
  const others = memories.flatMap((memory) => {
    const game = replayGame(memory);
    return mark(game) === memory.mark ? [] : game;
  });
  process.stdout.write(JSON.stringify(others));
}
