/**
 * Turns the console output of the game rules on or off. It is off by default, so that replays, servers and tests
 * print nothing.
 */
export const consoleOutput = { on: false };

export function logToConsole(...parts: unknown[]): void {
  if (consoleOutput.on) console.log(...parts);
}
