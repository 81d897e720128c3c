import type { StatOverrides } from "../../data/stats";
import { cutsceneData } from "../../data/texts/cutsceneData";
import { clone } from "../core/helpers";
import { hasKey } from "../core/names";
import type { Pos } from "../core/pos";
import { arrayRand, shuffle } from "../core/random";
import { builtKey } from "../core/texts";
import type { Habitat } from "../map/habitat";
import type { PlanDesc } from "../plan/plan";
import { log, player, plot, prng } from "../run";
import type { Npc } from "../soul/npc";
import { type HookResult, QuestHooks } from "./hooks";

const spooks = {
  ghost: ["Inky", "Blinky", "Pinky", "Clyde"],
  imp: ["Cackles", "Satan", "Tormentor", "Beelzebub"],
  skeleton: ["Bones", "Skeletor", "Jack", "One-Eyed Willy"],
  plague_doctor: ["Quillodor", "Doctor Who", "Doctor Strange", "Doctor Vashkel"],
  azure_armour: ["Ominous Figure", "Apparition", "Somber Cedric", "Hamlet's Father"],
  pumpkin_head: ["Pumpkin Head", "Headless Horseman", "Grinning Phantom", "Haggard Harold"],
};
type Spook = keyof typeof spooks;

/** Creates the people of a quest, with their names and pictures, and lets them talk. */
export abstract class QuestPeople extends QuestHooks {
  static boyGraphics = ["npc_male_1", "npc_male_2"];
  static girlGraphics = ["npc_female_1", "npc_female_2", "bunny_girl"];
  static boyGraphicsExtended = [
    "npc_male_1",
    "npc_male_2",
    "black_wizard",
    "north_pirate",
    "black_pirate",
    "jester_3",
    "grey_humanoid",
  ];
  static girlGraphicsExtended = [
    "npc_female_1",
    "npc_female_2",
    "bunny_girl",
    "tourist_lady",
    "dwarf_girl",
    "goth_lady",
    "red_naga",
    "sand_ranger",
  ];
  static femaleNames = [
    "Moll",
    "Flo",
    "Ethel",
    "Nadine",
    "Nelly",
    "Penny",
    "Scarlet",
    "Ji Woo",
    "Beth",
    "Lass",
    "Yasmin",
    "Eve",
    "Hattie",
    "Tess",
    "Maude",
    "Liz",
    "Chloe",
    "Nora",
    "Zoe",
  ];
  static maleNames = [
    "Charlie",
    "Ben",
    "Nigel",
    "Raul",
    "Jameel",
    "Ivar",
    "Chet",
    "Jin Ho",
    "Toki",
    "Malloy",
    "Nook",
    "Biff",
    "Pedro",
    "Cole",
    "Hugh",
    "Kent",
    "Rex",
    "Zack",
  ];
  /** Names for each kind of spooky figure. If the hero has `evilTiles`, the figures replace people who never walk. */
  static spooks: Record<string, string[]> = spooks;

  /** Pictures and names that are still free for this quest's people. Lists that run out are filled again. */
  protected boysList: string[] = [];
  protected girlsList: string[] = [];
  protected boysNames: string[] = [];
  protected girlsNames: string[] = [];
  protected spookyList: [kind: string, name: string][] = [];

  /** Returns spooky thought icons for a cutscene if the villagers look spooky, otherwise an empty object. */
  static spookyCutsceneOverride(): { thought1?: string; thought2?: string } {
    return player.stat("evilTiles") ? { thought1: "skeleton", thought2: "ghost" } : {};
  }

  /**
   * Returns a random name, picture and gender for a new person. `extended` allows more pictures, for people who never
   * walk.
   */
  npcPlan(extended?: boolean): StatOverrides {
    if (player.stat("evilTiles") && extended) return this.npcPlanSpooky();
    if (!this.girlsList.length)
      this.girlsList = clone(extended ? QuestPeople.girlGraphicsExtended : QuestPeople.girlGraphics);
    if (!this.boysList.length)
      this.boysList = clone(extended ? QuestPeople.boyGraphicsExtended : QuestPeople.boyGraphics);
    if (!this.girlsNames.length) this.girlsNames = clone(QuestPeople.femaleNames);
    if (!this.boysNames.length) this.boysNames = clone(QuestPeople.maleNames);
    const girl = prng.nextFloat("npcPlan") > 0.5;
    const name = arrayRand(girl ? this.girlsNames : this.boysNames, true);
    const image = arrayRand(girl ? this.girlsList : this.boysList, true);
    return { name, image, gender: girl ? 0 : 1, npcType: "quest" };
  }

  /** Returns the name and picture of a random spooky figure, in the same form as `npcPlan`. */
  npcPlanSpooky(): StatOverrides {
    if (!this.spookyList.length) this.fillSpookyList();
    const [image, name] = arrayRand(this.spookyList, true);
    return { name, image, gender: 1, npcType: "quest" };
  }

  /** Fills `spookyList` with four entries for each kind of spooky figure, each with a different name. */
  private fillSpookyList(): void {
    const names: Partial<Record<Spook, string[]>> = {};
    for (let round = 0; round < spooks.ghost.length; round++) {
      const kinds = shuffle(Object.keys(spooks) as Spook[], "npcPlan");
      while (kinds.length) {
        const kind = kinds.pop() as Spook;
        names[kind] ??= shuffle(clone(spooks[kind]), "npcPlan");
        this.spookyList.push([kind, names[kind].pop() as string]);
      }
    }
  }

  /**
   * Plans a person at `pos` with the additional stats `more`. Returns the person's picture, for use on the compass.
   */
  protected planPerson(pos: Pos, more: StatOverrides, ground: PlanDesc = { tile: "grass" }): string {
    const statOverride = { ...this.npcPlan(true), ...more };
    this.map.plan.addDesc(pos, { ...ground, soul: "npc", questSoul: this.type, statOverride });
    return statOverride.image as string;
  }

  /**
   * The hero talks to a person of the quest. The key of the text consists of the quest's type, its variant, the
   * situation and the person's number, such as "desert_2_before_3".
   */
  npcHit(_map: Habitat, _pos: Pos, npc: Npc, firstNpc?: boolean): HookResult {
    if (npc.quest !== this.type) return undefined;
    if (!firstNpc) {
      const interaction = plot.characterInteract(npc);
      if (interaction) return interaction;
    }
    const situation = !this.complete ? "before" : this.success ? "after" : "fail";
    const words = [this.type, this.subQuest || null, situation, npc.stat("questNumber")];
    npc.saySaykey(builtKey(words.filter((word) => word != null).join("_")));
    return 1;
  }

  questReminder(): void {
    const key = `${this.type}_reminder`;
    if (hasKey(cutsceneData, key)) log.minorCutkey(key);
  }
}
