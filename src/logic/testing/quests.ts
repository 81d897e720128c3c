import "../../data/frozen";
import type { QuestType } from "../../data/questData";
import type { Quest } from "../quest/quest";
import type { QuestOf } from "../quest/sharedFields";
import { player, plot } from "../run";
import { difference, type Game, playGame, prepare, replayGame, type Start, startGame } from "./play";
import { seeker } from "./players";
import { explore } from "./seek";

/** Chooses the next input in a quest. Returns undefined if the hero must explore first. */
export type Aim<Q extends Quest = Quest> = (quest: Q) => string | undefined;

export interface Setting<Q extends Quest = Quest> extends Partial<Start> {
  /** Whether the goal of the test is reached. By default, it is reached when the quest is won or lost. */
  until?: (quest: Q) => unknown;
  /** The result that the quest must have. Up to five seeds are tried, because bad luck can prevent this result. */
  success?: boolean;
}

/**
 * Plays a quest that begins near the hero, and returns it. `aim` chooses the inputs until the quest ends. Afterwards
 * the hero rests until it dies. Throws an error if the game, its replay and the server's check differ.
 *
 *     playQuest("farm", { success: true }, (farm: Farm) => (farm.collected ? go("farmer") : take("egg")));
 */
export function playQuest<T extends QuestType, Q extends Quest = QuestOf<T>>(
  type: T,
  setting: Setting<Q>,
  aim: Aim<Q>,
): Q {
  const { until = ({ complete }) => complete, success, ...own } = setting;
  const first: Start = { hero: "human", seed: 1, hearts: 1000, strength: 5, quest: type, ...own };
  const tales: string[] = [];
  try {
    for (let seed = first.seed; tales.length < (success === undefined ? 1 : 5); seed++) {
      const start = { ...first, seed };
      const { quest, over, history } = play(start, type, until, aim);
      const wanted = success === undefined || quest?.success === success;
      if (quest && over && wanted) return quest;
      const end = !quest ? "never began" : !over ? "came to no end" : quest.success ? "was won" : "was lost";
      tales.push(`The ${type} ${end}: seed ${seed}, ${history.length} inputs: ${history}`);
    }
    throw new Error(tales.join("\n"));
  } finally {
    prepare({ hero: first.hero, seed: first.seed });
  }
}

/**
 * Plays until a quest has begun, and returns the quest. Use this for situations that a simulated player can't reach.
 * The test can then continue the game itself.
 */
export function beginQuest<T extends QuestType>(type: T, own: Partial<Start> = {}): QuestOf<T> {
  const start: Start = { hero: "human", seed: 1, hearts: 1000, quest: type, ...own };
  const engine = startGame(start);
  const next = seeker(start.seed, () => undefined);
  for (let inputs = 0; inputs < 200 && !plot.quests[type]; inputs++) engine.play(next());
  prepare({ hero: start.hero, seed: start.seed });
  return plot.quests[type] as Quest as QuestOf<T>;
}

/** Plays a game to its end, replays it, and lets the server's code check it. */
function play<Q extends Quest>(
  start: Start,
  type: QuestType,
  until: (quest: Q) => unknown,
  aim: Aim<Q>,
): { quest?: Q; over: boolean; history: string } {
  let over = false;
  const look = () => {
    const quest = plot.quests[type] as Quest as Q | undefined;
    over ||= !!quest && !!until(quest);
    return quest;
  };
  const next = seeker(start.seed, () => {
    const quest = look();
    if (over) return "5";
    return quest && (aim(quest) ?? explore(quest.map.same(player.map) ? quest.startPos : null));
  });
  const game = playGame(start, 1000, next);
  look();
  verify(game, over);
  return { quest: look(), over, history: game.history };
}

/** Replays a game. If the test's goal was reached (`over`), the server must accept the game, too. */
function verify(game: Game, over: boolean): void {
  const replay = replayGame(game);
  const fault = difference(game, replay);
  if (fault) throw new Error(fault);
  if (over && replay.error) throw new Error(`The server refuses the game. ${game.history}`);
}
