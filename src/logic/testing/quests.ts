import type { QuestType } from "../../data/questData";
import { globals } from "../../globals";
import { outoutRun } from "../engine/engine";
import type { QuestOf } from "../quest/known";
import type { Quest } from "../quest/quest";
import { player, plot } from "../run";
import { difference, type Game, playGame, replayGame, type Start, startGame } from "./play";
import { seeker } from "./players";
import { explore } from "./seek";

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
  const start: Start = { hero: "human", seed: 1, hearts: 1000, strength: 5, quest: type, ...own };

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

/** Replays a finished game, and hands it to the server's check. */
function verify(game: Game): void {
  const fault = difference(game, replayGame(game));
  if (fault) throw new Error(fault);
  const { error } = outoutRun(startGame(game.start, true), game.history, game.score, game.draws);
  if (error) throw new Error(`The server refuses the game. ${game.history}`);
}
