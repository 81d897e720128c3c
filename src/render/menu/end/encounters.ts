import { Container, Text } from "pixi.js";
import { foremostFirst } from "../../../award/medals";
import { type CreatureRow, creatures } from "../../../data/creatures";
import { type ItemRow, stuff } from "../../../data/stuff";
import { rowOf } from "../../../logic/core/names";
import type { AssetManager } from "../../assetManager";
import type { EndScreenState } from "../../screen";
import { getTextTemplate } from "../kit";
import { Slider, type SliderEntry } from "./slider";

/** Two slot machines over one caption: what the hero picked up, and whom it killed or tamed. */
export class Encounters extends Container {
  private readonly sliders: Slider[];

  constructor(assetManager: AssetManager, unit: number, { kills, tames, pickups }: EndScreenState) {
    super();
    const slider = (x: number, side: number, entries: SliderEntry[], delay?: number) => {
      const made = new Slider(assetManager, side * unit, 8 * unit, caption, entries, delay);
      made.position.set(x * unit, 60 * unit);
      return made;
    };
    const style = { ...getTextTemplate(unit, 120 * unit, "big"), align: "center" as const };
    const caption = new Text({ style, anchor: { x: 0.5, y: 0 }, x: 78 * unit, y: 182 * unit });
    const items = Object.keys(pickups).sort(foremostFirst(stuff));
    const beasts = Object.keys({ ...kills, ...tames }).sort(foremostFirst(creatures));
    this.sliders = [slider(30, 96, items.map(itemEntry)), slider(152, 144, beasts.map(beastEntry), 2000)];
    this.addChild(caption, ...this.sliders);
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
