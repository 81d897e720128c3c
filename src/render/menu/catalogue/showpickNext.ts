import { creatures } from "../../../data/creatures";
import { stuff } from "../../../data/stuff";
import { charTutorialData } from "../../../data/texts/charTutorialData";
import { beastTraitDesc } from "../../../data/texts/traits/beast";
import { heroTraitDesc } from "../../../data/texts/traits/hero";
import { itemTraitDesc } from "../../../data/texts/traits/item";
import { globals } from "../../../globals";
import { hasKey } from "../../../logic/core/names";
import { beastTraits, heroTraits, itemTraits } from "../../../logic/core/traits";
import { ucfirst } from "../../../logic/core/words";
import { storage } from "../account";
import { getMenuColours, getTraitsRender, type TextTemplate } from "../kit";
import { getBeastRankDesc, getItemRankDesc } from "../ranks";
import { CataloguePage } from "./page";

/** Page 2 of a hero, beast or item: its description and traits. */
export class ShowpickNext extends CataloguePage {
  protected fill(): void {
    this.title();
    this.describe();
    if (!storage.checkLogin()) this.doneBar();
    else if (this.roster === "hero") this.bar(16, "   Bio", () => this.pressNext(), { icon: "heart" });
    else this.bar(16, "   Totals", () => this.pressNext(), { icon: "scroll_time" });
    this.backBar();
  }

  private describe(): void {
    const { roster, pick } = this;
    if (roster === "hero") {
      const { longtext, text } = charTutorialData[pick];
      this.text(3, longtext || text);
      this.addTraits(heroTraits(pick, !globals.global_web), heroTraitDesc, 126, 20, 7);
    } else if (roster === "beast" && hasKey(creatures, pick)) {
      this.text(3, creatures[pick].strategy ?? "");
      this.text(8, `${ucfirst(getBeastRankDesc(pick))}.`);
      this.addTraits(beastTraits(pick), beastTraitDesc, 140);
    } else if (hasKey(stuff, pick)) {
      this.text(3, stuff[pick].strategy ?? "");
      this.text(8, `${ucfirst(getItemRankDesc(pick))}.`);
      this.addTraits(itemTraits(pick), itemTraitDesc, 154);
    }
  }

  /** Adds the traits as small labels, with the colours of text and background swapped. */
  private addTraits(
    traits: string[],
    help: Record<string, string[]>,
    top: number,
    line = 22,
    space = 5,
  ): void {
    const { unit, width } = this;
    const [font, background] = getMenuColours();
    const style: TextTemplate = { ...this.template("small"), fontWeight: "normal", fill: background };
    const [x, y, lineHeight, wordSpace] = [5, top, line, space].map((units) => units * unit);
    const room = width - 2 * x;
    this.root.addChild(getTraitsRender(x, y, style, traits, help, room, lineHeight, wordSpace, unit, font));
  }

  private pressNext(): void {
    this.turn("next3", 3);
  }

  override pressBack(): void {
    this.turn("back", 1);
  }
}
