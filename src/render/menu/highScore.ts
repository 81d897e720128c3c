import type { HighScoreBoards } from "../screen";
import { Popup } from "./popup";

/** The best games of all players. */
export class HighScore extends Popup {
  activateHighScore(version: string, data: HighScoreBoards, welcome: boolean): void {}
}
