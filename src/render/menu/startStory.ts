import { globals } from "../../globals";
import { Menu } from "./screen";

const explanation =
  "You can resume your current game after you finish story mode.\n\nStory mode games are saved locally and do not add progress or replays.";

/** Shown before a story if an online game is saved. It explains that the online game can be resumed afterwards. */
export class StartStory extends Menu {
  initialize(): void {
    this.text(1, "Story mode", "big");
    this.text(4, explanation);
    this.bar(16, "   Start story", () => this.onPressNew(), { icon: "use_action" });
    this.backBar();
  }

  onPressNew(): void {
    globals.global_playmode = 1;
    globals.global_storymode = 1;
    this.leave("next", "startDone");
  }

  override pressBack(): void {
    this.leave("back", "activateStart");
  }
}
