import { creatures } from "../../data/creatures";
import { type ItemName, stuff } from "../../data/stuff";
import { origin, Pos } from "../core/pos";
import { arrayRand, shuffle } from "../core/random";
import { Item } from "../item/item";
import { CaveHabitat } from "../map/cave";
import type { Habitat } from "../map/habitat";
import type { HabitatOptions } from "../map/record";
import type { Quest } from "../quest/quest";
import { gemCount, gemTypes } from "../quest/sharedFields";
import { player, plot, prng } from "../run";
import { DungeonPlan } from "./dungeon";
import { Plan } from "./plan";

const gifts: ItemName[] = [
  "lantern",
  "bomb",
  "pickaxe",
  "glasses",
  "rope",
  "sack",
  "shovel",
  "veggie",
  "fruit",
  "drum",
];

/** The dark cave of the gems quest. The room at its entrance becomes the map's origin. */
export class GemsPlan extends DungeonPlan {
  /** Position of the door between the entrance room and the cave. The escape thread leads there. */
  declare doorPos: Pos;
  declare giftPosList: Pos[];
  declare gemCount: number;

  override init(options: HabitatOptions = {}): Habitat {
    const quest = options.quest as Quest;
    const level = plot.level();
    const { drawing, open, walls } = this.dig(10, 10);
    const wetness = player.stat("waterWorld") ? 10 : 2;
    const stock = this.countContents(open.length, level, wetness, false);

    // Use a random cell as the origin for now. `moveOrigin` later moves the origin to the entrance room.
    const entrance = arrayRand(open, true, "gems origin");
    const { wet, things } = this.chooseCells(entrance, open, stock, [1, 1], {
      gems: [1, gemCount + 2, "item"],
    });
    this.quest = quest;
    this.describeFloorPlan(drawing, entrance, quest);
    this.entranceRoom(entrance, quest, level);

    this.place(wet.water, { tile: "water" });
    for (const pos of this.mapPositions(wet.beasts)) {
      const type = this.caveBeast(true);
      if (type) {
        const hidden = !creatures[type].brainless && prng.nextFloat("gems hidden critters") < 0.75;
        this.addDesc(pos, { soul: type, statOverride: { hidden } });
      }
      this.addDesc(pos, { tile: "water" });
    }
    for (const pos of this.mapPositions(things.beasts)) {
      const type = this.caveBeast(false);
      if (type) this.addDesc(pos, { soul: type, statOverride: { hidden: 1 } });
    }
    this.place(things.rocks, { soul: "rock", imageId: 1 });
    this.setTraps(things.traps, level);
    this.place(things.treasure, { item: "chest" });
    this.place(things.coins, { item: "coin1" });

    const inner = this.shuffleWalls(walls);
    this.openWalls(inner, Math.floor(0.05 * open.length), 0.66);
    this.hideDoor(
      inner.filter((wall) => this.typeSurround(wall)),
      level,
    );
    this.hangTorches(this.chequeredWalls());

    const center = this.roomCenter as Pos;
    const moved = (pos: Pos) => pos.diff(center);
    const spots = things.gems.map((cell) => moved(this.convertFromFPP(cell)));
    this.moveOrigin(center);
    this.roomCenter = origin;
    this.doorPos = moved(this.doorPos);
    this.giftPosList = this.giftPosList.map(moved);
    this.plantGems(spots);
    return new CaveHabitat(this, 0, wetness, 1);
  }

  /**
   * Builds the room in which the hero arrives. It has somebody to talk to, a key by the door, and gifts along the far
   * wall.
   */
  private entranceRoom(entrance: Pos, quest: Quest, level: number): void {
    const door = this.sideRoom(null, null, null, null, 1) as Pos;
    const center = this.roomCenter as Pos;
    const step = this.roomOrient as Pos;
    const across = new Pos(Math.abs(step.y), Math.abs(step.x));
    const mat = center.diff(step);
    this.doorPos = door;
    this.addDesc(center, { tile: "stairs_up" });
    // `entrance` is a cell of the drawing, but it is used as a map position here, so this floor lies in an odd place.
    // It is part of the rules, so removing it needs a new `global_version`.
    this.addDesc(entrance, { tile: "floor" });
    for (const pos of [door.diff(across), door.add(across)]) this.addDesc(pos, { tile: "lit_torch" });
    if (player.stat("waterWorld")) {
      const pools = [center.add(across), center.diff(across), mat.diff(across)];
      for (const pos of pools) this.addDesc(pos, { tile: "water" });
    }
    this.addDesc(mat, { item: "key" });
    this.addDesc(mat.add(across), {
      soul: "npc",
      questSoul: "gems",
      statOverride: { ...quest.npcPlan(true), canBully: 1, canPreach: 1, canBrain: 1 },
    });

    const far = center.add(step);
    const offers = this.chooseGifts(level);
    const rugs = shuffle([far.diff(across), far.add(across), far], "gems gift positions");
    this.giftPosList = [];
    while (offers.length && rugs.length) {
      const pos = rugs.pop() as Pos;
      this.addDesc(pos, { decoration: "rug", item: offers.pop() });
      this.giftPosList.push(pos);
    }
  }

  /** Chooses up to three gifts that the hero can carry, the best ones for this level. */
  private chooseGifts(level: number): ItemName[] {
    const scroll = arrayRand<ItemName>(["scroll of earth", "scroll of protect"], false, "gems scroll gift");
    const bread: ItemName = stuff.bread.level && level >= stuff.bread.level ? "bread" : "bun";
    const offers = [...gifts, scroll, bread].filter(
      (type) => !Item.isNoPickupFor(type, player) && (stuff[type].level ?? 0) <= level,
    );
    shuffle(offers, "gems gifts");
    for (let poorest = 0; poorest <= 20; poorest++) {
      while (offers.length > 3) {
        const at = offers.findIndex((type) => stuff[type].level === poorest);
        if (at < 0) break;
        offers.splice(at, 1);
      }
    }
    return offers;
  }

  /** Places the gems on those `spots` that are farthest from the entrance room. */
  private plantGems(spots: Pos[]): void {
    const types = shuffle([...gemTypes], "gems gems");
    spots.sort((a, b) => a.distanceMoves(origin) - b.distanceMoves(origin));
    this.gemCount = 0;
    while (spots.length && this.gemCount < gemCount) {
      this.addDesc(spots.pop(), { item: types.pop(), itemStats: { quest: "gems" } });
      this.gemCount += 1;
    }
  }
}
Plan.kinds.map_gems = GemsPlan;
