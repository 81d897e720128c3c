import { type QuestType, questData } from "../../data/questData";
import { globals } from "../../globals";
import { outoutRun } from "../engine/engine";
import type { QuestOf } from "../quest/known";
import type { Quest } from "../quest/quest";
import { player, plot } from "../run";
import { difference, type Game, playGame, randomPlayer, replayGame, type Start, startGame } from "./play";
import { dice } from "./players";
import { explore, leave } from "./seek";

/** The small player that knows a quest's aim: its next input, or nothing while there is more to discover first. */
export type Aim<Q extends Quest = Quest> = (quest: Q) => string | undefined;

export interface Setting<Q extends Quest = Quest> extends Partial<Start> {
  /** When the aim is reached. Unless told, when the quest is won or lost. */
  until?: (quest: Q) => unknown;
}

/**
 * Plays a quest by inputs alone: it begins near the hero, `aim` plays it to its end, and then the hero rests to the
 * end of its days. The game, its replay and the server must agree. Answers the quest as they left it.
 *
 *     const farm = playQuest("farm", { subQuest: 1, seed: 3 }, () => take("egg") ?? go("farmer"));
 *     expect(farm.success).toBe(true);
 */
export function playQuest<T extends QuestType, Q extends Quest = QuestOf<T>>(
  type: T,
  setting: Setting<Q>,
  aim: Aim<Q>,
): Q {
  const { until = ({ complete }) => complete, ...own } = setting;
  const { level, regional } = questData[type];
  const start: Start = { hero: "human", seed: 1, hearts: 1000, strength: 5, level, ...own };
  if (type === "story") start.story = true;
  else if (regional) start.quest = type;

  let over = false;
  const look = () => {
    const quest = plot.quests[type] as Quest as Q | undefined;
    over ||= !!quest && !!until(quest);
    return quest;
  };
  const next = seeker(start.seed, () => {
    const quest = look();
    return over ? "5" : quest && aim(quest);
  });
  try {
    const game = playGame(start, 1000, next);
    const where = `seed ${start.seed}, ${game.history.length} inputs: ${game.history}`;
    if (!look()) throw new Error(`No ${type} began. ${where}`);
    if (!over) throw new Error(`The ${type} came to no end. ${where}`);
    verify(game);
    return plot.quests[type] as Quest as Q;
  } finally {
    Object.assign(globals, { DEBUGQUEST: "", DEBUGSUBQUEST: null, DEBUGLEVEL: 0, DEBUGINVENTORY: null });
    globals.global_storymode = 0;
  }
}

/** Follows its wish, looks around while there is none, and tries anything when it gets nowhere. */
export function seeker(seed: number, wish: () => string | undefined): () => string {
  const roll = dice(seed);
  const reckless = randomPlayer(seed);
  const trail: string[] = [];
  let clock = -1;
  return () => {
    const refused = plot.tapCount === clock;
    clock = plot.tapCount;
    const here = `${player.map.id}:${player.pos}`;
    trail.unshift(here);
    trail.length = Math.min(trail.length, 16);
    const lost = trail.filter((place) => place === here).length > 6 && roll() < 0.5;
    return (refused || lost ? undefined : (wish() ?? explore() ?? leave())) ?? reckless();
  };
}

/** Replays a finished game, and hands it to the server's check. */
function verify(game: Game): void {
  const fault = difference(game, replayGame(game));
  if (fault) throw new Error(fault);
  const { error } = outoutRun(startGame(game.start, true), game.history, game.score, game.draws);
  if (error) throw new Error(`The server refuses the game. ${game.history}`);
}
