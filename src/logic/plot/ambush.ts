import { type PostQuestRow, postQuestData } from "../../data/postQuestData";
import { terrain } from "../../data/terrain";
import { globals } from "../../globals";
import { filter, getCirclePosArray } from "../core/helpers";
import type { Pos } from "../core/pos";
import { arrayRand, deterministicSort, shuffle } from "../core/random";
import type { Habitat } from "../map/habitat";
import { log, player, prng } from "../run";
import { Asura } from "../soul/asura";
import { Beast } from "../soul/beast";
import { PlotSchedule } from "./schedule";

/**
 * Sends trouble to a hero who has neither begun nor ended a quest for a long time: groups of beasts, cave-ins, and in
 * the end the god Asura.
 */
export abstract class PlotAmbush extends PlotSchedule {
  /**
   * Sends beasts, a cave-in or the god Asura to a hero who takes too long to begin or end a quest. The danger grows
   * with `boost`, the number of earlier calls. Returns true if it has sent beasts or Asura.
   */
  triggerPostQuest(boost = 0): true | undefined {
    if (this.asuraIsDue(boost)) {
      this.spawnAsura();
      return true;
    }
    const { map } = player;
    if (map.isCave()) {
      this.disturbCave(map);
      return undefined;
    }
    if (!map.isOpenMap()) return undefined;

    const name = this.chooseAmbush(boost);
    const event = postQuestData[name];
    const times = this.postQuests.get(name) ?? 0;
    this.postQuests.set(name, times + 1);
    this.werewolf();

    const size = Math.min(event.minSouls + boost - (event.boostAbsorb ?? 0), event.maxSouls);
    const points = this.getPostQuestPoints(map, player.pos, event.maxRange, event.minRange);
    if (points.length < size) return undefined;
    const images = spawnGroup(event, size, points);
    const { firstSpeech, otherSpeech, filler, background } = event.cutscene;
    log.minorCutscene({
      type: "default",
      text: times ? otherSpeech : firstSpeech,
      terrain: background,
      fgChar: "hero",
      fgState: "north_still",
      bgChar: images[0],
      thought1: images[0] || filler,
      thought2: images[1] || filler,
    });
    return true;
  }

  private asuraIsDue(boost: number): boolean {
    if (this.asura || globals.global_playmode < 2 || boost < 5) return false;
    return this.level() >= this.getMaxLevel() && Asura.lateActionsCount() > 0;
  }

  /**
   * Causes a cave-in. In a quest's cave, cave-ins become rarer: after the second one, for example, the next two calls
   * do nothing.
   */
  private disturbCave(map: Habitat): void {
    const absorbed = map.isQuestCave() ? (map.caveInNear() ?? 0) : 0;
    if (this.asuraCaveInBuffer < absorbed) {
      this.asuraCaveInBuffer += 1;
      return;
    }
    const text = this.asura ? "Asura rages furiously!" : "An angry god is waking up.";
    const deadly = map.caveIn(player, text, undefined, "asura");
    this.asuraCaveInBuffer = 0;
    if (!deadly) return;
    player.killDesc = "There was a cave-in.";
    map.choir.killSoul(player);
  }

  /**
   * Chooses an attack at random, preferably one that hasn't happened yet. A guitar usually keeps humans away, and a
   * mirror attracts them.
   */
  private chooseAmbush(boost: number): string {
    let names = Object.keys(postQuestData);
    names = filter(names, (name) => (postQuestData[name].boostAbsorb ?? 0) <= boost, true);
    if (player.hasItem("guitar") && prng.nextFloat() > 0.25) {
      names = filter(names, (name) => !postQuestData[name].humanOnly, true);
    } else if (player.hasItem("mirror") && prng.nextFloat() > 0.25) {
      names = filter(names, (name) => postQuestData[name].human, true);
    }
    names = filter(names, (name) => !this.postQuests.has(name), true);
    return arrayRand(names, false, "plot.tpq 1");
  }

  /** From level 10 on, turns a hero with `lycanthropy` into a wolf or back. */
  private werewolf(): void {
    if (this.level() < 10 || !player.stat("lycanthropy")) return;
    if ((player.lyncanthropyActionCount || 0) + 3 > this.actionCount) return;
    player.lyncanthropyActionCount = this.actionCount;
    player.animalTransform(player.animalForm ? 0 : 1, "wolf", "werewolf", "time", "time");
  }

  /** Returns the free squares of ordinary land in a ring around `pos`. */
  getPostQuestPoints(map: Habitat, pos: Pos, maxRange: number, minRange: number): Pos[] {
    return getCirclePosArray(pos, maxRange, minRange).filter((at) => {
      const tile = map.getTile(at);
      if (!tile || tile.getSoul() || tile.type === "water") return false;
      const row = terrain[tile.type];
      return !row.impassable && (!row.special || row.notTooSpecial);
    });
  }

  /** Whether the game has lasted so long that Asura must end it. */
  suddenDeath(): boolean {
    return this.tapCount >= (globals.global_playmode <= 1 ? Asura.suddenDeathEasy : Asura.suddenDeath);
  }

  /** Wakes the god Asura. The god isn't on the map until its first action. */
  spawnAsura(): void {
    if (this.asura) return;
    this.asura = new Asura("asura", player.map);
    this.asuraActions = this.actionCount;
    log.setCutkey("asura_spawn");
    log.achievement("SomethingWicked");
  }
}

/** Spawns a group of beasts, either close together or scattered, and returns their pictures. */
function spawnGroup(event: PostQuestRow, size: number, points: Pos[]): string[] {
  if (event.cluster) {
    const first = arrayRand(points, false, "plot.tpq 2");
    // Sort the farthest squares to the front, because squares are taken from the end of the list.
    deterministicSort(points, (one, other) => first.distanceMoves(one) < first.distanceMoves(other));
  } else shuffle(points, "plot.triggerPostQuest");

  const images: string[] = [];
  let types = [...event.souls];
  for (let i = 0; i < size; i++) {
    if (!types.length) types = [...event.souls];
    const type = arrayRand(types, true, "plot.tpq 3");
    const beast = new Beast(type, player.map);
    beast.setStatOverride("tracker", 1);
    beast.setStatOverride("forgetful", 1);
    beast.setStatOverride("vaguelyAware", 1);
    beast.aware = 0;
    player.map.spawnSoul(points.pop() as Pos, beast);
    images.push(beast.getImage());
  }
  return images;
}
