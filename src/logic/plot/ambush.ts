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

/** What comes for a hero who lingers. */
export abstract class PlotAmbush extends PlotSchedule {
  /** Something happens to a hero without a quest. `boost` counts the times it was due before. */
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

  /** Every call shakes a plain cave. A quest's cave absorbs as many calls as it has had cave-ins. */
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

  /** An event that never came yet, if there is one. Music and mirrors change who is drawn to the hero. */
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

  /** The curse of the wolf turns a hero of the highest level, and turns it back. */
  private werewolf(): void {
    if (this.level() < 10 || !player.stat("lycanthropy")) return;
    if ((player.lyncanthropyActionCount || 0) + 3 > this.actionCount) return;
    player.lyncanthropyActionCount = this.actionCount;
    player.animalTransform(player.animalForm ? 0 : 1, "wolf", "werewolf", "time", "time");
  }

  /** Free natural ground in a ring around `pos`. */
  getPostQuestPoints(map: Habitat, pos: Pos, maxRange: number, minRange: number): Pos[] {
    return getCirclePosArray(pos, maxRange, minRange).filter((at) => {
      const tile = map.getTile(at);
      if (!tile || tile.getSoul() || tile.type === "water") return false;
      const row = terrain[tile.type];
      return !row.impassable && (!row.special || row.notTooSpecial);
    });
  }

  /** The game has lasted too long: from now on it ends. */
  suddenDeath(): boolean {
    return this.tapCount >= (globals.global_playmode <= 1 ? Asura.suddenDeathEasy : Asura.suddenDeath);
  }

  /** Wakes the god, who stands nowhere until it acts. */
  spawnAsura(): void {
    if (this.asura) return;
    this.asura = new Asura("asura", player.map);
    this.asuraActions = this.actionCount;
    log.setCutkey("asura_spawn");
    log.achievement("SomethingWicked");
  }
}

/** Spawns the group, a pack side by side and others scattered. The pictures of its members. */
function spawnGroup(event: PostQuestRow, size: number, points: Pos[]): string[] {
  if (event.cluster) {
    const first = arrayRand(points, false, "plot.tpq 2");
    // Farthest first: places are taken from the end.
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
