import { herosub } from "./herosub";

const names = [
  ...["WorthyStrike", "OliveBranch", "Delicious", "ToBoldlyGo", "TouchOfMagic", "ToTheVictor"],
  ...["ApplesOfTheMoon", "ApplesOfTheSun", "CubicZirconia", "BlastFromThePast", "JonahAndTheWhale"],
  ...["TheSmallestBite", "FeelingQueasy", "TheSkysGoneOut", "PrettyColors", "GiveThatBack", "HelpPolice"],
  ...["BadMoon", "Pipsqueak", "Capital", "ShiningSteed", "MightyCleave", "ImALumberjack"],
  ...["CulinaryCranium", "Exsanguinate", "SpareAPennyGuv", "StrikeTheEarth", "HubbleBubble"],
  ...["TreacheryDeep", "EmptyPockets", "FallenAngel", "Slugga", "GrossOut", "OnFire", "NoPlaceLikeHome"],
  ...["SomethingWicked", "Hustle", "UntoldRiches", "TrueHero"],
];
const heroes = Object.keys(herosub).filter((type) => !herosub[type].special);
/** The heroes that everyone has from the first game on are no achievement. */
const firstHeroes = new Set(["human", "halfling", "dwarf", "orc"]);

/** Ids in the phone's store of games. Each listing has its own, which are set with it. */
const storeIds = (things: string[]): Record<string, string> =>
  Object.fromEntries(things.map((thing) => [thing, ""]));

export const google_achievements = storeIds([...names, ...heroes.filter((type) => !firstHeroes.has(type))]);
export const google_achievements_progressTotals = { Hustle: 1000, UntoldRiches: 100, TrueHero: 10 };
export const google_leaderboards = storeIds([
  ...["BestTimes", "TopScores", "LeastMoves", "BestTimesOnEasy"],
  ...heroes,
]);
