import { herosub } from "../../../data/herosub";
import { CataloguePage } from "./page";

/** By the style that a hero asks for: the letters are narrow, and so larger ones have room. */
const sizes = { small: "", smaller: "paragraph", smallest: "small" };
/** By gender. */
const winners = ["she wins", "he wins"];

/** Page 3 of a hero: the story of a life. */
export class ShowpickBio extends CataloguePage {
  protected fill(): void {
    const { name, gender = 2, bio = "", bioStyle = "smaller" } = herosub[this.pick];
    this.title();
    if (this.level() >= 2) this.text(4, bio, sizes[bioStyle]);
    else this.invite(`Read ${name}'s bio when ${winners[gender] ?? "they win"} a silver medal!`);
    this.bar(16, "   Records", () => this.turn("next3", 4), { icon: "scroll_fire" });
    this.backBar();
  }

  override pressBack(): void {
    this.turn("back", 2);
  }
}
