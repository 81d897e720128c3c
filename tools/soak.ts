// Plays random games with every class and play mode, and compares each with the replay of its history:
// npm run soak -- [games a class] [inputs a game] [first seed]
import { difference, heroes, playGame, replayGame, waryPlayer } from "../src/logic/testing/play";

const [games = 4, inputs = 500, first = Date.now() % 1_000_000] = process.argv.slice(2).map(Number);
let played = 0;
let inputsPlayed = 0;
let faults = 0;

for (let seed = first; seed < first + games; seed++) {
  for (const [i, hero] of heroes.entries()) {
    // Every other hero can take a lot, so that its game lasts.
    const start = { hero, seed, playmode: (seed + i) % 6, hearts: (seed + i) % 2 ? 200 : undefined };
    try {
      const live = playGame(start, inputs, seed % 4 ? waryPlayer(seed) : undefined);
      inputsPlayed += live.history.length;
      const fault = difference(live, replayGame(live));
      if (fault) {
        faults++;
        console.log(`\n${fault}`);
      }
    } catch (error) {
      faults++;
      console.log(`\n${JSON.stringify(start)}`, error);
    }
    played++;
  }
  console.log(`seed ${seed}: ${played} games, ${inputsPlayed} inputs, ${faults} at fault`);
}
process.exit(faults ? 1 : 0);
