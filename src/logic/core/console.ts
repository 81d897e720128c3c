/** The rules' console lines. Off by default: replays, servers and tests run in silence. */
export const talk = { on: false };

export function note(...parts: unknown[]): void {
  if (talk.on) console.log(...parts);
}
