import { closeSync, existsSync, fsyncSync, openSync, readFileSync, renameSync, writeFileSync } from "node:fs";
import type { Counts, PlayedGame, UserProfile } from "../src/platform/account";
import type { Boards } from "./boards";
import { Refusal } from "./refusal";

/** A player. What the profile and the three counts hold is sent to the client as it stands. */
export interface Account {
  userId: string;
  playerId: string;
  displayName: string;
  /** Of each device that is signed in, the hash of its token. */
  tokens: string[];
  profile: Profile;
  heroes: Counts;
  items: Counts;
  beasts: Counts;
}

export interface Profile extends UserProfile {
  activeGame?: OpenGame;
  medals: Required<NonNullable<UserProfile["medals"]>>;
  streaks: NonNullable<UserProfile["streaks"]>;
  currency: { xp: number };
}

/** A game that the server has given out and not yet seen the end of. */
export interface OpenGame extends PlayedGame {
  id: string;
  startTime: number;
  /** For how long it had been played at its last save, in milliseconds. Since then nobody plays it. */
  played: number;
  /** A save has shown that moves were taken back. */
  rewound?: boolean;
  /** The device that has begun or saved it last: the hash of its token. */
  device: string;
  /** That device has shown that it knows all of it, by saving the same again: it may be given up for another. */
  released?: boolean;
}

export interface Records {
  accounts: Account[];
  boards: Boards;
  /** The best game of each hero. */
  demos: Record<string, PlayedGame & { score: number }>;
}

/** All that the server remembers, in one file. */
export class Ledger {
  constructor(private readonly file: string) {}

  /** A damaged file is never written over. Until somebody has seen to it, nobody is let in. */
  read(): Records {
    if (!existsSync(this.file)) return { accounts: [], boards: {}, demos: {} };
    try {
      const records = JSON.parse(readFileSync(this.file, "utf8"));
      if (Array.isArray(records.accounts) && records.boards && records.demos) return records;
    } catch {
      // What is no JSON is told like JSON of another kind.
    }
    throw new Refusal(
      500,
      `The accounts in ${this.file} can't be read. Mend that file, or move it away and begin without players.`,
    );
  }

  /** Keeps all that `act` changes or, when it or the disk fails, nothing. */
  change<Result>(act: (records: Records) => Result): Result {
    const records = this.read();
    const result = act(records);
    this.write(JSON.stringify(records));
    return result;
  }

  /** The new file takes the old one's place when all of it is on the disk: a crash leaves one or the other. */
  private write(text: string): void {
    const next = `${this.file}.next`;
    const file = openSync(next, "w", 0o600);
    try {
      writeFileSync(file, text);
      fsyncSync(file);
    } finally {
      closeSync(file);
    }
    renameSync(next, this.file);
  }
}
