import type { QuestType } from "../../data/questData";
import { outoutRun } from "../engine/engine";
import type { QuestOf } from "../quest/known";
import type { Quest } from "../quest/quest";
import { player, plot } from "../run";
import { difference, type Game, playGame, prepare, replayGame, type Start, startGame } from "./play";
import { seeker } from "./players";
import { explore } from "./seek";

/** The small player that knows a quest's aim: its next input, or nothing while there is more to discover first. */
export type Aim<Q extends Quest = Quest> = (quest: Q) => string | undefined;

export interface Setting<Q extends Quest = Quest> extends Partial<Start> {
  /** When the aim is reached. Unless told, when the quest is won or lost. */
  until?: (quest: Q) => unknown;
  /** How the quest must end. Chance may spoil that: up to five seeds are tried. */
  success?: boolean;
}

/**
 * Plays a quest by inputs alone: it begins near the hero, `aim` plays it to its end, and then the hero rests to the
 * end of its days. The game, its replay and the server must agree. Answers the quest as they left it.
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

/** A quest on the input with which it began, for what no small player comes to. The run is its game. */
export function beginQuest<T extends QuestType>(type: T, own: Partial<Start> = {}): QuestOf<T> {
  const start: Start = { hero: "human", seed: 1, hearts: 1000, quest: type, ...own };
  const engine = startGame(start);
  const next = seeker(start.seed, () => undefined);
  for (let inputs = 0; inputs < 200 && !plot.quests[type]; inputs++) engine.play(next());
  prepare({ hero: start.hero, seed: start.seed });
  return plot.quests[type] as Quest as QuestOf<T>;
}

/** One game to its end, in all three ways. */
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

/** Replays a game and, if it was played to its end, hands it to the server's check. */
function verify(game: Game, over: boolean): void {
  const fault = difference(game, replayGame(game));
  if (fault) throw new Error(fault);
  if (!over) return;
  const { error } = outoutRun(startGame(game.start, true), game.history, game.score, game.draws);
  if (error) throw new Error(`The server refuses the game. ${game.history}`);
}
