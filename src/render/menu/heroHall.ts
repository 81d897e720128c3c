import { Text } from "pixi.js";
import { portraitState } from "./kit";
import { Menu } from "./screen";

/** Width of a portrait with its gap, and the left edge of the first. */
const [step, left] = [13, 5];

/** What all heroes have done together, with the portraits of the best. */
export abstract class HeroHall extends Menu {
  protected words(text: string, y: number, x = left): void {
    const style = this.template("small");
    this.root.addChild(new Text({ text, style, x: x * this.unit, y: y * this.unit }));
  }

  /** Heroes, each in a frame of its metal, and what they are best at. A place may be empty. */
  protected praise(y: number, heroes: (string | undefined)[], metals: string[], text: string): void {
    metals.forEach((metal, index) => {
      const hero = heroes[index];
      if (!hero) return;
      const place = { x: left + step * index, y: y + 3, scale: 0.9 };
      this.picture("hero_portrait", portraitState(hero), place);
      this.picture("portrait_frame", metal, place);
    });
    this.words(text, y, left + step * metals.length + 2);
  }

  override pressBack(): void {
    this.leave("back", "activateShowStatus");
  }
}
