/**
 * Switches the console output of the game rules. It is off by default, so that replays, servers and tests print
 * nothing.
 */
export const talk = { on: false };

export function note(...parts: unknown[]): void {
  if (talk.on) console.log(...parts);
}
