import type { StatOverrides } from "../../data/stats";
import type { ItemName } from "../../data/stuff";
import { getSquarePosArray } from "../core/helpers";
import { coinPile } from "../core/names";
import { origin, Pos } from "../core/pos";
import { shuffle } from "../core/random";
import type { Habitat } from "../map/habitat";
import { HutHabitat } from "../map/hut";
import type { HabitatOptions } from "../map/record";
import { plot, prng } from "../run";
import { Plan } from "./plan";
import { StepGenPlan } from "./stepgen";

const center = new Pos(-2, 0);

/**
 * A small hut of random shape. People and animals can be in it. The door is at the origin, and the room is north of it.
 */
export class HutPlan extends StepGenPlan {
  override preGen = true;

  override init(_options: HabitatOptions = {}): Habitat {
    const level = plot.level();
    this.growRoom();
    const inside = this.deadLeaves.filter((pos) => pos.x !== 0);
    if (prng.nextFloat("hut trap") > 0.5) this.addDesc(inside.pop(), { trap: plot.levelTrap(level) });
    // Leave out the centre and the square next to the door, because something there could block the way into the hut.
    const rim = inside.filter((pos) => pos.y !== 0 || pos.x === -3);
    this.placeItem(rim);
    this.placeHuman(rim, level);
    this.placeAnimal(rim);
    if (rim.length && prng.nextFloat("hut bed") > 0.7) this.addDesc(rim.pop(), { tile: "bed" });
    this.placeTable(rim);
    if (prng.nextFloat("hut secret room") > 0.5) this.addSecretRoom();
    return new HutHabitat(this);
  }

  private growRoom(): void {
    this.grow({ pos: new Pos(-3, -1), width: 2, height: 2 }, 10, true, true);
    this.addDesc(origin, { tile: "open_door" });
    while (!this.exhausted) this.addDesc(this.genStep(), { tile: "floor" });
    this.populateEmpty("wall");
    for (let y = -2; y <= 2; y++) this.addDesc(new Pos(1, y), { tile: "grass" });
  }

  private placeItem(rim: Pos[]): void {
    if (!rim.length || prng.nextFloat("hut item") <= 0.5) return;
    const type = plot.getItem();
    const item = type && prng.nextFloat("hut chest") > 0.5 ? type : "chest";
    this.addDesc(rim.pop(), { item });
  }

  /**
   * May place a human. Its type is chosen even if there is no room left. This is part of the rules, so changing it
   * needs a new `global_version`.
   */
  private placeHuman(rim: Pos[], level: number): void {
    const soul = plot.getHuman();
    if (!rim.length || !soul || plot.grabBag("innerHutHuman", 4) > 2) return;
    const lurks = plot.grabBag("innerHutAmbush", 2) === 1 || level > 4 + prng.nextFloat("hut ambush");
    const statOverride: StatOverrides = lurks ? { hidden: 1, ambush: 1 } : {};
    this.addDesc(rim.pop(), { soul, statOverride });
  }

  /** May place an animal. Its type is chosen even if there is no room left (see `placeHuman`). */
  private placeAnimal(rim: Pos[]): void {
    const soul = plot.getDomestic();
    if (rim.length && soul && plot.grabBag("innerHutAnimal", 4) <= 2) this.addDesc(rim.pop(), { soul });
  }

  private placeTable(rim: Pos[]): void {
    if (!rim.length || prng.nextFloat("hut table") <= 0.7) return;
    const corner = rim.pop();
    const middle = this.getDesc(center);
    const free = middle?.tile === "floor" && !middle.soul;
    this.addDesc(prng.nextFloat("hut table center") > 0.9 && free ? center : corner, { soul: "table" });
  }

  /** Tries nine places along the outer walls in random order until a locked room fits. */
  private addSecretRoom(): void {
    const spots: [hut: Pos, step: Pos][] = [];
    for (let i = -1; i <= 1; i++) {
      spots.push([new Pos(-2 - i, -1), new Pos(0, -1)]);
      spots.push([new Pos(-3, i), new Pos(-1, 0)]);
      spots.push([new Pos(-2 - i, 1), new Pos(0, 1)]);
    }
    shuffle(spots, "hut secret spots");
    while (spots.length) {
      const [hut, step] = spots.pop() as (typeof spots)[number];
      const door = hut.add(step);
      if (this.trySecretRoom(hut, door, door.add(step))) return;
    }
  }

  /**
   * Builds a locked room at `innerPos`, with its door at `doorPos`. Does nothing if `hutPos` isn't a floor cell of
   * the hut.
   */
  trySecretRoom(hutPos: Pos, doorPos: Pos, innerPos: Pos): true | undefined {
    if (this.getDesc(hutPos)?.tile !== "floor") return undefined;
    for (const pos of getSquarePosArray(innerPos, 1)) this.addDesc(pos, { tile: "wall" });
    this.addDesc(doorPos, { tile: "closed_door" });
    this.addDesc(innerPos, { tile: "floor" });

    let item: ItemName | null = coinPile(Math.floor(prng.nextFloat("hut secret coin") * 3) + 1);
    if (prng.nextFloat("hut secret chest") > 0.5) item = "chest";
    else if (prng.nextFloat("hut secret item") > 0.5) item = plot.getItem();
    this.addDesc(innerPos, { item: item ?? undefined });
    if (prng.nextFloat("hut secret soul") > 0.5) {
      const soul = prng.nextFloat("hut secret human") > 0.5 ? plot.getHuman() : plot.getDomestic();
      if (soul) this.addDesc(innerPos, { soul });
    }
    return true;
  }
}
Plan.kinds.map_hut = HutPlan;
