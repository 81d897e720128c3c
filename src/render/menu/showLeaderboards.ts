import { readAccount } from "./account";
import { Menu } from "./screen";

const boards = [
  ["BestTimes", "Best Times"],
  ["TopScores", "Top Scores"],
  ["LeastMoves", "Least Moves"],
  ["BestTimesOnEasy", "Best Times on Easy"],
];

/** The menu of the four leaderboards. No other menu leads here yet. */
export class ShowLeaderboards extends Menu {
  initialize(): void {
    const greeting = readAccount().heroes
      ? "Leaderboards celebrate the heroes of Farwander!\n\nHeroes have their own leaderboards."
      : "Please log in to see leaderboards.";
    this.text(1, "Status", "big");
    this.text(4, greeting, "small");
    for (const [index, [target, name]] of boards.entries()) {
      this.bar(10 + 2 * index, `   ${name}`, () => this.openAbove("activateLeaderboards", { target }));
    }
    this.backBar();
  }

  override pressBack(): void {
    this.leave("back", "activateShowStatus");
  }
}
