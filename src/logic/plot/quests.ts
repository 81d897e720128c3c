import { type QuestType, questData } from "../../data/questData";
import { compassData } from "../../data/texts/compassData";
import { globals } from "../../globals";
import { map_cave, map_farwander } from "../core/constants";
import { keys } from "../core/helpers";
import { origin, type Pos } from "../core/pos";
import { arrayRand } from "../core/random";
import type { Item } from "../item/item";
import type { Habitat } from "../map/habitat";
import { everywhere, type GlobalCompass, Quest, type QuestKind } from "../quest/quest";
import { clientAudio, log, player } from "../run";
import { Npc } from "../soul/npc";
import type { Tile } from "../world/tile";
import { forcedQuest } from "./forcing";
import { PlotLoot } from "./loot";

/** A revealed position from which a quest may start, and its sites near it. */
type Start = [pos: Pos, sites: unknown[]];

/** Which quest comes when and where, and how many the gatekeeper asks for. */
export abstract class PlotQuests extends PlotLoot {
  /** Type of the quest in progress. The gatekeeper's never counts. */
  getActiveQuest(): QuestType | undefined {
    for (const type in this.quests) {
      if (type !== "underworld" && !this.quests[type as QuestType]?.complete) return type as QuestType;
    }
    return undefined;
  }

  protected activeQuest(): Quest | undefined {
    const type = this.getActiveQuest();
    return type === undefined ? undefined : this.quests[type];
  }

  /** Quests to win before the gatekeeper lets the hero pass. */
  questsNeeded(): number {
    return globals.global_playmode >= 2 ? 3 : 1;
  }

  /** Truthy when the hero may pass the gatekeeper. */
  questDone(): Quest | false | undefined {
    return this.successQuestCount >= this.questsNeeded() && this.quests.underworld;
  }

  /**
   * Whether a new quest is due: halfway, by experience, from the end of the last one to the next
   * target. Every tile discovered since then brings it nearer.
   */
  questTime(): boolean {
    if (player.extraTurns || this.getActiveQuest() || this.questDone()) return false;
    if (globals.global_playmode <= 1 && !this.quests.underworld) return false;
    const level = this.level();
    if (level < 2) return false;
    if (level >= 8) return this.successQuestCount < 3;
    if (this.successQuestCount < (level >= 5 ? 2 : 1)) return true;
    const target = this.getLevelProgression()[level >= 5 ? 7 : 4];
    const explored = Math.max(0, this.exploreCount - this.lastQuestEndExploreCount);
    return this.getXp() > (target + this.lastQuestXP) / 2 - (explored * 2) / 3;
  }

  /** Starts a quest near the revealed positions, if one fits. Its type, or nothing. */
  newQuest(map: Habitat, posList: Pos[]): QuestType | undefined {
    if (map.type !== map_farwander || player.pos.same(origin)) return undefined;
    const free = posList.filter((pos) => !map.plan.isQuest(pos));
    if (!free.length) return undefined;

    const interior = this.forcedInterior();
    const starts: { [T in QuestType]?: Start[] } = {};
    for (const type of keys(questData)) {
      const row = questData[type];
      const kind = Quest.kinds[type];
      if (!kind || this.quests[type]) continue;
      if (!row.flexibleInterior && interior !== undefined && interior !== !!row.interior) continue;
      if (!Quest.canInit(type) || !kind.canInit(type) || !row.regional) continue;
      const found: Start[] = [];
      for (const pos of free) {
        const sites = kind.getQuestPositions(pos, map);
        if (sites.length) found.push([pos, sites]);
      }
      if (found.length) starts[type] = found;
    }
    const types = keys(starts).sort();
    if (!types.length) return undefined;

    let type = arrayRand(types, false, "plot.newQuest 1");
    const forced = forcedQuest(this.quests);
    if (forced) {
      if (!starts[forced]) return undefined;
      type = forced;
    }
    const [pos, sites] = arrayRand(starts[type] as Start[], false, "plot.newQuest 2");
    this.initQuest(type, map, pos, sites);
    this.lastQuestStartActionCount = this.actionCount;
    this.questCount += 1;
    log.analytic("questOrder", type, this.questCount);
    log.analytic("questStartTime", type, this.time());
    log.analytic("questStartActionCount", type, this.actionCount);
    log.analytic("questStartLevel", type, this.level());
    return type;
  }

  /** After two quests of one sort, indoors or out, the third must be of the other. */
  private forcedInterior(): boolean | undefined {
    const rows = keys(this.quests).map((type) => questData[type]);
    if (rows.length !== 2 || rows.some((row) => row.flexibleInterior)) return undefined;
    return rows[0].interior === rows[1].interior ? rows[0].interior !== 1 : undefined;
  }

  /** The quest is registered before it is set up, so that its own set-up finds it running. */
  initQuest(type: QuestType, map: Habitat, pos?: Pos, sites?: unknown[]): void {
    const quest = new (Quest.kinds[type] as QuestKind)(type, map);
    (this.quests as Record<QuestType, Quest>)[type] = quest;
    quest.init(pos, sites);
  }

  /** Called by the quest that ended. */
  questEnd(type: QuestType): void {
    this.lastQuestEndActionCount = this.actionCount;
    this.lastQuestEndExploreCount = this.exploreCount;
    this.lastQuestEndOuterExploreCount = this.outerExploreCount;
    this.lastQuestXP = this.getXp();
    player.postQuestExploreOffset = 0;
    const duration = this.actionCount - this.lastQuestStartActionCount;
    log.analyticIncBy("questDuration", type, duration);
    log.analyticIncBy("questDuration", "all", duration);
    log.analytic("questEndActionCount", type, this.actionCount);
    log.analytic("questEndLevel", type, this.level());
    log.analytic("questEndTime", type, this.time());

    const gate = this.questDone() || undefined;
    const tile = gate?.startPos && gate.map.getTile(gate.startPos);
    if (!tile) return;
    const point = {
      colour: "#800080",
      pos: tile.pos,
      class: "gatekeeper",
      title: "Gatekeeper",
      icon: "gatekeeper",
    };
    gate.map.compass.addPoint(tile.seeId(), point, "compass_gatekeeper_done");
  }

  /** Sprite of the info bar's quest status. */
  questStatus(map: Habitat): string | undefined {
    const due = this.questTime();
    const done = this.questDone();
    if (map.isCave()) {
      if (done) return "upstairsOutQuestDone";
      if (due || this.activeQuest()?.questMap(map) === false) return "upstairsOut";
    }
    if (due) return "questIcon";
    if (this.getBetweenQuestCompass()) return "glasses";
    return done ? "gatekeeper" : undefined;
  }

  /** Whether the next quest waits outside this map. */
  questOutside(): boolean | undefined {
    return this.questTime() && !this.canCaveQuest() ? !player.map.isOpenMap() : undefined;
  }

  getBetweenQuestCompass(): GlobalCompass | undefined {
    if (this.getActiveQuest() || this.successQuestCount >= this.questsNeeded()) return undefined;
    if (!Object.keys(this.quests).some((type) => type !== "underworld")) return undefined;
    return everywhere(compassData.twixt_quest_global);
  }

  /** Whether a quest that changes terrain has just begun. */
  terrainChangeQuestStarted(): boolean {
    const type = this.getActiveQuest();
    if (!type || this.actionCount > this.lastQuestStartActionCount + 1) return false;
    return !!questData[type].terrainChange;
  }

  /** Beginners get more scenes and more talk. */
  extraCutscenes(): boolean {
    return globals.global_playmode <= 1;
  }

  suppressMultispawn(): boolean {
    const type = this.getActiveQuest();
    return type !== "picnic" && type !== "moria";
  }

  getStoryInfobar(): string | undefined {
    return this.quests.story?.getInfobar();
  }

  /** Whether a chest of this cave may hold a relic, which counts as a quest won. */
  canCaveQuest(): boolean {
    if (this.caveQuest || player.map.type !== map_cave || !((player.map.depth ?? 0) >= 1)) return false;
    return this.successQuestCount + (this.getActiveQuest() ? 1 : 0) < this.questsNeeded();
  }

  /** Opens a chest of a cave: deeper ones hold the relic more often. */
  protected relic(map: Habitat, pos: Pos): Item | undefined {
    const depth = player.map.depth ?? 0;
    const found =
      depth >= 3 ||
      (depth === 2
        ? this.grabBag("relic_depth2", 3) === 1 || this.grabBag("relic_depth2", 3) === 1
        : this.grabBag("relic_depth1", 3) === 1);
    if (found) return this.completeCaveQuest(map, pos);
    log.minorCutkey("caveQuestFail");
    return undefined;
  }

  /** The relic of a cave is found, and Guan Yin appears over it. */
  completeCaveQuest(map: Habitat, pos: Pos): Item | undefined {
    this.caveQuest = 1;
    this.successQuestCount += 1;
    log.analyticInc("caveQuestWin");
    clientAudio.playSound("start");
    const item = this.chest(map.getTile(pos) as Tile, true);
    if (!item) return undefined;
    item.identifyType(pos, map, player);
    const guanYin = new Npc("guanYinStory", map);
    map.spawnSoul(pos, guanYin);
    this.caveGuanYin = guanYin;
    guanYin.saySaykey("guanYin_caveQuest", {
      text: `The relic of ${item.displayName()}! An ancient quest is laid to rest.`,
      thought1: item.getImage(),
      thought2: "gatekeeper",
    });
    return item;
  }
}
