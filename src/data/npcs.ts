import type { CreatureName } from "./creatures";
import type { Flag } from "./flag";
import type { Saykey } from "./texts/npcSayData";

/**
 * One kind of soul that talks, stands still and can't be struck. A 0 or an empty value in a row reads as
 * absent, so a `gender` of 0 only tells the reader of this file who is meant.
 */
export interface NpcRow {
  /** The speaker's name; absent: the type. */
  name?: string;
  /** The help text of a hold. */
  textDesc?: string;
  /** The kind of scene it speaks in. Keepers of a "shop" can't be bullied. */
  npcType?: "quest" | "shop";
  /** Its sprite; absent: the type. */
  image?: string;
  /** Idle states, shown at random. */
  animations?: string[];
  /** The state shown at rest. */
  state?: string;
  /** Speed of its animation; higher is slower. */
  framerate?: number;
  /** 0 female, 1 male: how it speaks to a bully. */
  gender?: 0 | 1;
  /** Nobody preaches to it. */
  noPreach?: Flag;
  /** Neither its brain nor its blood can be had. */
  noBrain?: Flag;
  /** Nobody takes its coin. */
  noBully?: Flag;
  /** What it says when it appears. */
  spawnSaykey?: Saykey;
  /** It pays the hero once while the taxes are collected. */
  taxable?: Flag;
}

const rows = {
  /** Anybody: the quest that places one supplies name, picture and gender. */
  npc: {},
  gatekeeper: {
    textDesc: "The gatekeeper returns your gaze steadily.",
    npcType: "quest",
    image: "gatekeeper",
    gender: 1,
    animations: ["key_slam", "head_shake"],
  },
  guanYinHome: {
    name: "Guan Yin",
    textDesc: "Guan Yin the goddess of mercy is here.",
    npcType: "quest",
    image: "guan_yin",
    gender: 0,
    noPreach: 1,
    noBrain: 1,
    noBully: 1,
    spawnSaykey: "guanYinHome_halloo",
    state: "wind_left",
    framerate: 4,
  },
  guanYinStory: {
    name: "Guan Yin",
    textDesc: "Guan Yin the goddess of mercy is here.",
    npcType: "quest",
    image: "guan_yin",
    gender: 0,
    noPreach: 1,
    noBrain: 1,
    noBully: 1,
    state: "wind_left",
    framerate: 4,
  },
  goddess: {
    name: "Guan Yin",
    textDesc: "Guan Yin the goddess of mercy is here.",
    npcType: "quest",
    image: "guan_yin",
    gender: 0,
    noBully: 1,
    noPreach: 1,
    noBrain: 1,
    state: "wind_left",
    framerate: 4,
  },
  shopkeeper: {
    name: "Shopkeeper",
    textDesc: "This gentleman runs the store.",
    npcType: "shop",
    image: "shopkeeper2",
    gender: 1,
    taxable: 1,
  },
  innkeeper: {
    name: "Innkeeper",
    textDesc: "The innkeeper is a no-nonsense lady.",
    npcType: "shop",
    gender: 0,
    taxable: 1,
  },
  librarian: {
    name: "Librarian",
    textDesc: "The librarian had to wear those glasses since she was small.",
    npcType: "shop",
    gender: 1,
    taxable: 1,
  },
  escort2: {
    name: "Freddy",
    textDesc: "This silly prince misses his girlfriend.",
    npcType: "quest",
    image: "prince",
    gender: 1,
  },
  letter1: {
    name: "Sally",
    textDesc: "This princess wants to get in touch with her boyfriend.",
    npcType: "quest",
    image: "princess",
    gender: 0,
  },
  letter2: {
    name: "Freddy",
    textDesc: "This silly prince misses his girlfriend.",
    npcType: "quest",
    image: "prince",
    gender: 1,
  },
  desert5: {
    name: "Pitstop",
    textDesc: "This guy is the cog salesman. Isn't that weird?",
    npcType: "shop",
    image: "shopkeeper",
    gender: 1,
    taxable: 1,
  },
  fishmonger: {
    name: "Fishmonger",
    textDesc: "This person sells fish for a living.",
    npcType: "shop",
    gender: 1,
    taxable: 1,
  },
  grandma: {
    name: "Grandma",
    textDesc: "This lady is worried about her grandson.",
    npcType: "quest",
    image: "grandma",
    gender: 0,
  },
  grandson: {
    name: "Ralphie",
    textDesc: "This young lad is clearly doing fine.",
    npcType: "quest",
    image: "young_boy",
    gender: 1,
  },
  blacksmith: {
    name: "Blacksmith",
    textDesc: "This person makes metal objects.",
    npcType: "quest",
    image: "blacksmith",
    gender: 1,
  },
  potion: {
    name: "Griselda",
    textDesc: "This lady is busy brewing a magic potion.",
    npcType: "quest",
    image: "grand_witch",
    gender: 0,
  },
  farmer: {
    name: "Farmer",
    textDesc: "There he stands. The farmer.",
    npcType: "quest",
    image: "farmer",
    gender: 1,
  },
  temple: {
    name: "Devotee",
    textDesc: "They seek the temple. There is no doubt.",
    npcType: "quest",
    noPreach: 1,
  },
  king: {
    name: "King",
    textDesc: "There he is. His royal majesty.",
    npcType: "quest",
    gender: 1,
  },
  queen: {
    name: "Queen",
    textDesc: "There she is. Our monarch. The queen.",
    npcType: "quest",
    gender: 1,
  },
  mayor: {
    name: "Mayor",
    textDesc: "It is the mayor. The mayor of town!",
    npcType: "quest",
    gender: 1,
  },
  goblin: {
    name: "Figure",
    textDesc: "This creature is spooky. Where did it come from?",
    npcType: "quest",
    gender: 0,
  },
} satisfies Record<string, NpcRow>;

export type NpcName = keyof typeof rows;

/** Everybody who can be met. */
export type SoulName = CreatureName | NpcName;

export const npcs: Record<NpcName, NpcRow> = rows;
