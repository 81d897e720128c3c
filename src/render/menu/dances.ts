const face = (way: string, steps: string) => steps.split(" ").map((step) => `${way}_${step}`);

const stroll = face("south", "walk1 walk2");
const brawl = face("south", "walk1 walk2 walk1 walk2 attack1 attack2 attack1 attack2");

/** The heroes who dance below the high scores, with their steps. The steps are repeated. */
export const dances: Record<string, string[]> = {
  monk: [
    ...face("south", "walk1 walk2 walk1 walk2"),
    ...face("east", "still still bow bow"),
    ...face("west", "still still bow bow"),
    "south_still",
  ],
  vampire: brawl,
  werewolf: brawl,
  troll: brawl,
  leprechaun: face(
    "east",
    "walk1 walk2 walk1 walk2 walk1 walk2 walk1 walk2 still still still still attack0 attack1 attack2 attack1 attack2 attack0 still still",
  ),
  pirate: ["south", "east", "north", "west"].flatMap((way) => face(way, "attack1")),
  fairy: face("south", "fly1 fly2"),
  tourist: stroll,
  jester: stroll,
  mermaid: ["south", "east", "north", "west"].flatMap((way) => face(way, "walk1 walk2 walk1")),
  zombie: ["east", "west", "south", "south"].flatMap((way) => face(way, "attack1 attack2")),
};
