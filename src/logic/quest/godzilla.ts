import type { CreatureName } from "../../data/creatures";
import { move_singledip } from "../core/constants";
import { getDefaultImage } from "../core/habits";
import { getSquarePosArray, keys } from "../core/helpers";
import { Pos } from "../core/pos";
import { arrayRand, shuffle } from "../core/random";
import { spawnPointsSquare } from "../core/search";
import type { Habitat } from "../map/habitat";
import { log, player, plot } from "../run";
import type { Soul } from "../soul/soul";
import { Quest, redPoint } from "./quest";

/** Radius of the village for each level. */
const radii = [3, 3, 3, 3, 3, 3, 3, 4, 4, 4, 5];
/** Number of villagers for each level. */
const villagers = [3, 3, 3, 3, 3, 4, 4, 5, 5, 6, 7];

/**
 * Beasts that can attack the village. Each entry has a level, the number of beasts, and the number of additional
 * villagers.
 */
// biome-ignore format: one type of beast per line
const attackers: Partial<Record<CreatureName, [level: number, beasts: number, more: number][]>> = {
  wolf: [[2, 1, 0], [6, 2, 1], [10, 3, 2]],
  eagle: [[2, 1, 0], [6, 2, 0], [10, 3, 1]],
  scorpion: [[3, 1, 1], [4, 2, 1], [6, 3, 2], [8, 4, 3], [10, 5, 3]],
  "red scorpion": [[5, 1, 0], [8, 2, 0], [10, 3, 0]],
  tiger: [[8, 1, 0], [10, 2, 1]],
  crocodile: [[6, 1, 0], [9, 2, 0]],
  tortoise: [[4, 1, -1], [6, 2, -1], [8, 3, -1], [10, 4, -2]],
  wasp: [[3, 1, 0], [5, 2, 1], [7, 3, 2], [9, 4, 2], [10, 5, 2]],
  bear: [[3, 1, 0], [6, 2, 1], [9, 3, 2], [10, 4, 3]],
  rat: [[3, 3, 0], [5, 4, 0], [6, 5, 0]],
  frog: [[3, 2, 1], [4, 3, 2], [6, 4, 3]],
  turtle: [[3, 2, -1], [4, 3, -1], [5, 4, -1], [6, 5, -2]],
  snail: [[8, 5, -1], [9, 5, -2], [10, 5, -3]],
  snake: [[3, 3, 2], [4, 4, 3], [5, 5, 4]],
  crab: [[3, 2, 1], [5, 3, 1], [7, 4, 1], [8, 5, 1]],
  skunk: [[4, 2, 0], [7, 3, 0], [9, 4, 0], [10, 5, 0]],
  crow: [[6, 2, 0], [8, 3, 0], [9, 4, 0], [10, 5, 0]],
  centipede: [[3, 1, 1], [5, 2, 2], [7, 3, 2], [9, 4, 3], [10, 5, 3]],
  beetle: [[4, 3, 0], [5, 4, 0], [6, 5, 0]],
  spider: [[4, 3, 2], [5, 4, 2], [6, 5, 2]],
  elephant: [[5, 1, 0], [7, 2, 0], [9, 3, 0], [10, 4, 0]],
  vulture: [[8, 2, 0], [9, 3, 0], [10, 4, 0]],
  bat: [[4, 3, 1], [5, 4, 1], [6, 5, 1]],
};

/** Beasts attack a village. The hero leads its people out, or gets rid of the beasts. */
export class Godzilla extends Quest {
  protected override outdoors = true;
  posCenter!: Pos;
  originalVillagers = 0;
  /** Type of the beasts that attack. */
  godzilla!: CreatureName;
  /** True once a villager has left the village alive. */
  oneSaved = false;

  static override getQuestPositions(pos: Pos, map: Habitat): Pos[] {
    const radius = radii[plot.level()];
    const corners = spawnPointsSquare("godzilla", pos, 2 * radius, map);
    return corners.map((corner) => corner.newOffset(radius, radius));
  }

  override init(pos: Pos, centres: Pos[]): void {
    super.init(pos);
    const level = plot.level();
    const radius = radii[level];
    const { plan } = this.map;
    this.posCenter = arrayRand(centres);
    const attacks = keys(attackers).flatMap((type) => {
      const row = attackers[type]?.find(([at]) => at === level);
      return row ? [{ type, beasts: row[1], more: row[2] }] : [];
    });
    const { type, beasts, more } = arrayRand(attacks);
    this.godzilla = type;
    this.originalVillagers = villagers[level] + more;

    const village = getSquarePosArray(this.posCenter, radius);
    const homes: Pos[] = [];
    for (const at of village) {
      const { x, y } = at.diff(this.posCenter);
      const diagonal = Math.abs(x) === Math.abs(y);
      plan.addDesc(at, { tile: diagonal ? "building" : "floor", quest: this });
      if (!diagonal && at.distanceMoves(this.posCenter) >= 3) homes.push(at);
    }
    shuffle(homes, "godzilla.init villager pos");
    for (let left = this.originalVillagers; left > 0; left--) this.planVillager(homes.pop() as Pos);
    this.planBeasts(beasts);
    this.build(village);
    log.setCutkey("godzilla_intro", { thought1: this.beastImage });
  }

  private get beastImage(): string | undefined {
    return getDefaultImage(this.godzilla);
  }

  private planVillager(pos: Pos): void {
    const person = this.npcPlan();
    const icon = person.image as string;
    const override = { thought1: this.beastImage, thought2: icon };
    this.map.plan.addDesc(pos, {
      soul: "villager",
      questSoul: "godzilla",
      statOverride: {
        persistent: "godzilla",
        fear: { [this.godzilla]: 1 },
        ...person,
        compassDesc: { ...redPoint, cutkey: "godzilla_danger", icon, override },
      },
    });
  }

  /** Places the beasts in the middle of the village. */
  private planBeasts(count: number): void {
    const around = [new Pos(0, 0), new Pos(1, 0), new Pos(0, 1), new Pos(-1, 0), new Pos(0, -1)];
    for (const step of around.slice(0, count)) {
      this.map.plan.addDesc(this.posCenter.add(step), {
        tile: "floor",
        soul: this.godzilla,
        questSoul: "godzilla",
        statOverride: {
          persistent: "godzilla",
          tracker: 0,
          hate: { villager: 1 },
          spawn: null,
          asleep: 0,
          aggressive: 1,
          peaceful: 0,
          tame: 0,
          opportunist: 0,
          priorityMove: 1,
          npcStyle: 1,
        },
      });
    }
  }

  /** Returns the quest's souls of this type that are on the open land now. */
  private souls(type: CreatureName): Soul[] {
    return this.map.choir.findSouls(type, "godzilla");
  }

  override tame(soul: Soul): void {
    if (soul.type === "villager") {
      soul.setStatOverride("persistent", 0);
      const icon = soul.getImage();
      const point = { ...redPoint, soulId: soul.id, title: "Friend", icon };
      const override = { bgChar: this.beastImage, thought2: icon };
      soul.map.compass.addPoint(`soul${soul.id}`, point, "godzilla_villager", override);
      if (log.onetime("godzilla_saveme")) soul.saySaykey("godzilla_saveme", { thought1: this.beastImage });
    } else if (soul.type === this.godzilla) {
      soul.setStatOverrides({ persistent: null, hate: null, priorityMove: null });
    }
  }

  /** Villagers are saved as soon as they leave the village, even without the hero. */
  override tileHit(map: Habitat, pos: Pos, _posOld: Pos | null | undefined, soul: Soul): void {
    if (this.complete || !map.same(this.map) || soul.type !== "villager") return;
    if (map.getTile(pos)?.getQuest() === "godzilla") return;
    this.rescue(soul);
    soul.setStatOverrides({ antiquest: "godzilla", priorityMove: false });
    this.oneSaved = true;
    log.animateEvent(map, "happy", pos, move_singledip, "coin");
  }

  private rescue(soul: Soul): void {
    this.map.compass.removePoint(`soul${soul.id}`);
    soul.become("rescuee");
  }

  override soulDie(map: Habitat, soul: Soul, transition?: boolean): void {
    if (this.complete || transition || !map.same(this.map) || soul.type !== "villager") return;
    const scene = log.onetime("screamAddendum") ? "godzilla_scream" : "godzilla_scream2";
    log.minorCutkey(scene, { thought1: this.beastImage, thought2: soul.getImage() });
  }

  /**
   * Ends the quest if there are no villagers left, or no wild beasts. If both are true in the same turn, `questEnd`
   * runs twice, and the hero can get two chests.
   */
  override mapTick(map: Habitat): void {
    if (this.complete || !map.same(this.map)) return;
    const beasts = this.souls(this.godzilla);
    if (!this.souls("villager").length) {
      if (this.oneSaved) {
        const all = this.souls("rescuee").length === this.originalVillagers;
        log.setCutkey(all ? "godzilla_win_all" : "godzilla_win_some");
      } else log.setCutkey(beasts.length ? "godzilla_fail_villagers" : "godzilla_fail_alldead");
      this.questEnd(this.oneSaved);
    }
    if (beasts.every((soul) => soul.stat("tame"))) {
      const thought2 = beasts.length ? "heart" : "gravestone";
      log.setCutkey("godzilla_win_godzilla", { thought1: this.beastImage, thought2 });
      this.questEnd(true);
    }
  }

  override questEnd(success: boolean): void {
    if (success) {
      this.layChest(this.map, player.pos);
      for (const soul of this.souls("villager")) this.rescue(soul);
      for (const soul of this.souls("rescuee")) soul.setStatOverride("persistent", "godzilla");
    }
    super.questEnd(success);
  }
}
Quest.kinds.godzilla = Godzilla;
