import { closeSync, existsSync, fsyncSync, openSync, readFileSync, renameSync, writeFileSync } from "node:fs";
import type { Counts, PlayedGame, UserProfile } from "../src/platform/account";
import type { Boards } from "./boards";
import { Refusal } from "./refusal";

/** A player's account. The profile and the three counts are sent to the client, so they must not contain secrets. */
export interface Account {
  userId: string;
  playerId: string;
  displayName: string;
  /** Hashes of the tokens from the latest sign-ins. */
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

/** A game that the server has started and whose end it hasn't recorded yet. */
export interface OpenGame extends PlayedGame {
  id: string;
  startTime: number;
  /** How long the player was away from the game, in ms, as the client reported with its last save. */
  blurCount?: number;
  /** Playing time up to the last save, in ms. All time after that save counts as time away. */
  played: number;
  /** True if a save has shown that the player has taken back moves. */
  rewound?: boolean;
  /** Hash of the token of the device that started the game or saved it last. */
  device: string;
}

export interface Records {
  accounts: Account[];
  boards: Boards;
  /** The game with the best score for each hero, which the client replays as a demo. */
  demos: Record<string, PlayedGame & { score: number }>;
}

/** Reads and writes the JSON file that holds all data of the server. */
export class AccountFile {
  constructor(private readonly file: string) {}

  /**
   * Throws if the file is damaged, so that nothing overwrites it. Nobody can sign in until you repair or move the
   * file.
   */
  read(): Records {
    if (!existsSync(this.file)) return { accounts: [], boards: {}, demos: {} };
    try {
      const records = JSON.parse(readFileSync(this.file, "utf8"));
      if (Array.isArray(records.accounts) && records.boards && records.demos) return records;
    } catch {
      // Invalid JSON causes the error below, just as missing fields do.
    }
    throw new Refusal(
      500,
      `The accounts in ${this.file} can't be read. Mend that file, or move it away and begin without players.`,
    );
  }

  /** Lets `act` change the records and then saves them. If `act` throws or saving fails, the file stays as it was. */
  change<Result>(act: (records: Records) => Result): Result {
    const records = this.read();
    const result = act(records);
    this.write(JSON.stringify(records));
    return result;
  }

  /** Writes a new file first and then renames it to replace the old one. So a crash never leaves half a file. */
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
