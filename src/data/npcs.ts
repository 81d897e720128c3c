import type { CreatureName } from "./creatures";
import type { Flag } from "./flag";
import type { Saykey } from "./texts/npcSayData";

/**
 * One kind of soul that talks, takes no turns and can't be attacked by the hero. 0 and empty values count as absent,
 * so `gender: 0` has the same effect as no gender.
 */
export interface NpcRow {
  /** Name of the speaker. If absent, the type is used. */
  name?: string;
  /** Help text that is shown when the player holds a finger on the NPC. */
  textDesc?: string;
  /** Style of the dialogue when the NPC speaks. A bully can't take coins from a "shop" NPC. */
  npcType?: "quest" | "shop";
  /** Name of the NPC's sprite. If absent, the type is used. */
  image?: string;
  /** Sprite states that are shown at random while the NPC is idle. */
  animations?: string[];
  /** Sprite state that is shown unless the NPC is motionless. */
  state?: string;
  /** Speed of the NPC's animation. Higher numbers are slower. */
  framerate?: number;
  /** 0 for female, 1 for male. Decides what the NPC says to a bully. */
  gender?: 0 | 1;
  /** A blessed hero can't preach to the NPC. */
  noPreach?: Flag;
  /** The hero can't eat the NPC's brain or drink its blood. */
  noBrain?: Flag;
  /** A bully can't take the NPC's coin. */
  noBully?: Flag;
  /** Text that the NPC says when it appears. */
  spawnSaykey?: Saykey;
  /** The NPC pays the hero once during the `tax` quest. */
  taxable?: Flag;
}

const rows = {
  /** A person whose name, picture and gender are set by the quest. */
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

/** Name of a type of creature or NPC. */
export type SoulName = CreatureName | NpcName;

export const npcs: Record<NpcName, NpcRow> = rows;
