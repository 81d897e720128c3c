import type { CreatureName } from "./creatures";
import type { TerrainName } from "./terrain";

/** A group of creatures that attacks when the hero hasn't begun or ended a quest for too long. */
export interface PostQuestRow {
  /**
   * Types of creature in the group, chosen at random. Each entry is chosen once before any is repeated, so a type
   * that is listed twice appears twice as often.
   */
  souls: CreatureName[];
  /** Lowest number of creatures. The hero's `postQuestCount` is added to it, up to `maxSouls`. */
  minSouls: number;
  maxSouls: number;
  /** Inner and outer radius of the ring around the hero in which the creatures appear. */
  minRange: number;
  maxRange: number;
  /** The creatures appear close together. */
  cluster: boolean;
  /** The group includes humans. A hero who carries a mirror attracts such groups. */
  human?: true;
  /** The group consists only of humans. A hero who carries a guitar usually keeps such groups away. */
  humanOnly?: true;
  /** The group can appear once `postQuestCount` has reached this number. Its size grows from then on. */
  boostAbsorb?: number;
  /** The cutscene that announces the group. */
  cutscene: {
    /** Text that announces the group's first attack in a game. */
    firstSpeech: string;
    /** Text that announces each later attack. */
    otherSpeech: string;
    /** Picture that takes the place of the second creature if the group has only one. */
    filler: string;
    /** Terrain type that is shown in the background. */
    background: TerrainName;
  };
}

/** All groups by name. Keep the order, because a random index selects the group. */
export const postQuestData: Record<string, PostQuestRow> = {
  sage: {
    souls: ["sage"],
    minSouls: 1,
    maxSouls: 3,
    minRange: 4,
    maxRange: 10,
    cluster: false,
    human: true,
    humanOnly: true,
    cutscene: {
      firstSpeech: "The archmage vows to end your quest!",
      otherSpeech: "The archmage dispatches his sages!",
      filler: "fire",
      background: "desert",
    },
  },
  wolf: {
    souls: ["wolf"],
    minSouls: 2,
    maxSouls: 4,
    minRange: 4,
    maxRange: 10,
    cluster: true,
    cutscene: {
      firstSpeech: "You hear wolves howling in the distance...",
      otherSpeech: "The wolves howl. Closer and closer...",
      filler: "aware",
      background: "forest",
    },
  },
  ambush: {
    souls: ["shooter", "cat lady", "dog", "neanderthal", "archer", "mystic"],
    minSouls: 2,
    maxSouls: 3,
    minRange: 1,
    maxRange: 1,
    cluster: false,
    human: true,
    cutscene: {
      firstSpeech: "Ambush! Curse them. We must prevail!",
      otherSpeech: "They snuck up on you. How do they do that?",
      filler: "question",
      background: "grass",
    },
  },
  neanderthal: {
    souls: ["neanderthal"],
    minSouls: 2,
    maxSouls: 4,
    minRange: 4,
    maxRange: 10,
    cluster: false,
    human: true,
    humanOnly: true,
    cutscene: {
      firstSpeech: "King Caveman sends his goons to get you.",
      otherSpeech: "King Caveman says it's clobbering time.",
      filler: "club",
      background: "mountain",
    },
  },
  snake: {
    souls: ["snake", "cobra", "snake", "cobra", "python"],
    minSouls: 3,
    maxSouls: 6,
    minRange: 3,
    maxRange: 8,
    cluster: true,
    cutscene: {
      firstSpeech: "A slithering mass issues forth! Snakes!",
      otherSpeech: "Venomous serpents flick their tongues at you!",
      filler: "poison",
      background: "floor",
    },
  },
  eagle: {
    souls: ["hawk", "eagle"],
    minSouls: 2,
    maxSouls: 4,
    minRange: 3,
    maxRange: 8,
    cluster: false,
    cutscene: {
      firstSpeech: "A piercing overhead cry sends you cowering!",
      otherSpeech: "Birds of prey move in swiftly from the horizon!",
      filler: "meat",
      background: "hill",
    },
  },
  bugs: {
    souls: ["beetle", "dragonfly", "centipede", "wasp"],
    minSouls: 2,
    maxSouls: 4,
    minRange: 3,
    maxRange: 8,
    cluster: true,
    cutscene: {
      firstSpeech: "A horrible buzzing fills the air.",
      otherSpeech: "Swarms of bugs blacken the horizon!",
      filler: "fly_swatter",
      background: "desert",
    },
  },
  thief: {
    souls: ["magpie", "weasel", "robber", "raccoon"],
    minSouls: 2,
    maxSouls: 4,
    minRange: 3,
    maxRange: 8,
    cluster: true,
    cutscene: {
      firstSpeech: "Thieves approach! Protect the treasure!",
      otherSpeech: "Your treasure is legend. Beware thievery!",
      filler: "coin3",
      background: "desert",
    },
  },
  tiger: {
    souls: ["tiger"],
    minSouls: 1,
    maxSouls: 3,
    minRange: 4,
    maxRange: 10,
    cluster: false,
    boostAbsorb: 2,
    cutscene: {
      firstSpeech: "You catch a glimpse of orange and black not far off.",
      otherSpeech: "You listen fearfully as tigers roar to one another.",
      filler: "meat",
      background: "forest",
    },
  },
  jungle: {
    souls: ["panther", "rhino", "crocodile", "black widow", "gorilla", "salamander"],
    minSouls: 1,
    maxSouls: 3,
    minRange: 4,
    maxRange: 10,
    cluster: false,
    boostAbsorb: 2,
    cutscene: {
      firstSpeech: "All the beasts of the jungle are on your tail!",
      otherSpeech: "The wild cries of jungle animals grow nearer!",
      filler: "meat",
      background: "forest",
    },
  },
};
