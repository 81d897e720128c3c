import { Container } from "pixi.js";
import { byLevelThenName } from "../../../award/medals";
import { type CreatureRow, creatures } from "../../../data/creatures";
import { type ItemRow, stuff } from "../../../data/stuff";
import { rowOf } from "../../../logic/core/names";
import type { AssetManager } from "../../assetManager";
import type { EndScreenState } from "../../screen";
import { Slider, type SliderEntry } from "./slider";

/**
 * Two slot machines. One shows the items that the hero has picked up, the other the beasts that it has killed or
 * tamed.
 */
export class Encounters extends Container {
  private readonly sliders: Slider[];

  constructor(assetManager: AssetManager, unit: number, { kills, tames, pickups }: EndScreenState) {
    super();
    const items = Object.keys(pickups).sort(byLevelThenName(stuff));
    const beasts = Object.keys({ ...kills, ...tames }).sort(byLevelThenName(creatures));
    this.sliders = [
      new Slider(assetManager, unit, 96, items.map(itemEntry)),
      new Slider(assetManager, unit, 144, beasts.map(beastEntry), 2000),
    ];
    for (const [index, slider] of this.sliders.entries()) {
      slider.position.set((index ? 152 : 30) * unit, 50 * unit);
      this.addChild(slider);
    }
  }

  tick(): void {
    for (const slider of this.sliders) slider.tick();
  }
}

function itemEntry(original: string): SliderEntry {
  const row: Partial<ItemRow> = rowOf(stuff, original) ?? {};
  const image = row.revealImage || row.imageArray?.[0] || row.image || original;
  return { original, image, name: row.display || original, popup: advice(row) };
}

function beastEntry(original: string): SliderEntry {
  const row: CreatureRow = rowOf(creatures, original) ?? {};
  return { original, image: row.image || original, name: original, popup: advice(row) };
}

function advice({ strategy, textDesc }: Partial<CreatureRow | ItemRow>): string {
  return strategy || textDesc || "Solid!";
}
