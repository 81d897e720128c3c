import { questData } from "../../src/data/questData";
import { keys } from "../../src/logic/core/helpers";
import { Quest } from "../../src/logic/quest/quest";
import { log, player, plot } from "../../src/logic/run";
import { type Start, startGame } from "../../src/logic/testing/play";
import { seeker } from "../../src/logic/testing/players";
import type { Figure } from "../figure";

/**
 * For each kind of quest, a game whose last input starts that quest. The games run at the quest's highest level,
 * because the search for quest sites takes longest there. The story quest isn't included, because it begins before
 * the first input.
 */
const beginnings = keys(Quest.kinds)
  .filter((quest) => quest !== "story")
  .map((quest) => {
    for (let seed = 1; seed <= 20; seed++) {
      const start: Start = {
        hero: "human",
        seed,
        hearts: 1000,
        quest,
        level: questData[quest].maxLevel ?? 10,
      };
      const engine = startGame(start);
      const next = seeker(seed, () => undefined);
      let history = "";
      while (!plot.quests[quest] && !player.dead()) {
        const code = next();
        if (engine.play(code)) history += code;
      }
      if (plot.quests[quest]) return { start, history };
    }
    throw new Error(`Found no game in which the quest "${quest}" begins.`);
  });

/**
 * Returns the time in ms of a game's last input. Only the fastest of three runs counts, because the machine itself
 * may pause.
 */
function lastInput({ start, history }: (typeof beginnings)[number]): number {
  const times = [1, 2, 3].map(() => {
    const engine = startGame(start);
    for (const code of history.slice(0, -1)) {
      engine.play(code);
      log.getEvents(true);
    }
    const begun = performance.now();
    engine.play(history.slice(-1));
    return performance.now() - begun;
  });
  return Math.min(...times);
}

export default [
  {
    name: "input that begins a quest",
    unit: "ms",
    measure: () => Math.max(...beginnings.map(lastInput)),
    budget: 4,
  },
] satisfies Figure[];
