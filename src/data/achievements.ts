import { herosub } from "./herosub";

const names = [
  "WorthyStrike",
  "OliveBranch",
  "Delicious",
  "ToBoldlyGo",
  "TouchOfMagic",
  "ToTheVictor",
  "ApplesOfTheMoon",
  "ApplesOfTheSun",
  "CubicZirconia",
  "BlastFromThePast",
  "JonahAndTheWhale",
  "TheSmallestBite",
  "FeelingQueasy",
  "TheSkysGoneOut",
  "PrettyColors",
  "GiveThatBack",
  "HelpPolice",
  "BadMoon",
  "Pipsqueak",
  "Capital",
  "ShiningSteed",
  "MightyCleave",
  "ImALumberjack",
  "CulinaryCranium",
  "Exsanguinate",
  "SpareAPennyGuv",
  "StrikeTheEarth",
  "HubbleBubble",
  "TreacheryDeep",
  "EmptyPockets",
  "FallenAngel",
  "Slugga",
  "GrossOut",
  "OnFire",
  "NoPlaceLikeHome",
  "SomethingWicked",
  "Hustle",
  "UntoldRiches",
  "TrueHero",
];
const heroes = Object.keys(herosub).filter((type) => !herosub[type].special);
/** Unlocking these heroes isn't an achievement. */
const firstHeroes = new Set(["human", "halfling", "dwarf", "orc"]);

/** Creates a table of app store ids. The ids stay empty until the game has an entry in that store. */
const storeIds = (things: string[]): Record<string, string> =>
  Object.fromEntries(things.map((thing) => [thing, ""]));

export const google_achievements = storeIds([...names, ...heroes.filter((type) => !firstHeroes.has(type))]);
export const google_achievements_progressTotals = { Hustle: 1000, UntoldRiches: 100, TrueHero: 10 };
export const google_leaderboards = storeIds([
  "BestTimes",
  "TopScores",
  "LeastMoves",
  "BestTimesOnEasy",
  ...heroes,
]);
