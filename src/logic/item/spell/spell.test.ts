/*
 * Tests what spells do to the caster, the neighbours and the land, on small maps drawn as rows of
 * characters. Each test first calls `begin`, which replaces the shared `map`, `hero` and `told`,
 * and the helpers read these when they are called. The test then places beasts or items, casts,
 * and compares the resulting objects, the logged calls or the count of random numbers. The `cast`
 * helper runs a spell's handler directly with chosen flags, while the group on casting goes
 * through `Item.castSpell` and the methods of items.
 */
import type { CreatureName } from "../../../data/creatures";
import type { MapName } from "../../../data/maps";
import "../../kinds";
import { describe, expect, test } from "vitest";
import type { StatOverrides } from "../../../data/stats";
import type { SpellKey } from "../../../data/stuff";
import { move_gone_instant, move_instant } from "../../core/constants";
import { Pos } from "../../core/pos";
import type { CaveHabitat } from "../../map/cave";
import type { Habitat } from "../../map/habitat";
import { Plot } from "../../plot/plot";
import { plot, prng, setRun } from "../../run";
import { Beast } from "../../soul/beast";
import type { Hero } from "../../soul/hero";
import type { Soul } from "../../soul/soul";
import { alter, enter, give, ground, put } from "../../testing/fixture";
import { stage } from "../../testing/stage";
import type { Tile } from "../../world/tile";
import { Item } from "../item";

/**
 * `begin` assigns these three anew, so nothing carries over from one test to the next. A helper
 * that is used before `begin` would work on the previous test's map.
 */
let map: Habitat;
let hero: Hero;
let told: ReturnType<typeof stage>["logCalls"];

/**
 * Five rows of five squares, so that the hero in the middle has all eight neighbours on the map.
 */
const meadow = [".....", ".....", ".....", ".....", "....."];
const centre = new Pos(2, 2);

/** Starts a game with the hero on the square (2, 2). The random numbers are `numbers`, repeated endlessly. */
function begin(
  rows = meadow,
  heroStats: StatOverrides = {},
  type: MapName = "map_farwander",
  numbers = [0.5],
): void {
  told = stage({ numbers }).logCalls;
  map = ground(rows, type);
  hero = enter(map, heroStats, 2, 2);
  setRun({ plot: new Plot("human") });
  // Keeps quests out of the tests, whatever the new plot would otherwise return.
  plot.getActiveQuest = () => undefined;
  // This comes last, so that random numbers used during the setup don't count in `draws`.
  prng.ledger = [];
}

/**
 * Creates a beast, puts it on the current map and changes its stats before handing it to
 * `map.choir`, the object through which spells kill souls.
 */
const beast = (type: CreatureName, x: number, y: number, stats: StatOverrides = {}): Beast => {
  const soul = alter(put(new Beast(type, map), map, x, y), stats);
  map.choir.birthSoul(soul);
  return soul;
};

/**
 * Skips `Item.castSpell`, so the test itself decides whether the spell is weak or lucky. The spell
 * starts from the caster's own square, and the default caster is the hero of the latest `begin`.
 */
const cast = (spell: SpellKey, weak = false, jest = false, caster: Soul = hero) =>
  Item.cast[spell](caster.pos, map, caster, weak, jest);

/**
 * The first coordinate selects the row string and the second the character in it. In `["dd...",
 * "d.f.."]`, the square (1, 2) is therefore the `f`.
 */
const tileAt = (x: number, y: number) => map.getTile(new Pos(x, y)) as Tile;
/**
 * Lists the keys of the logged scenes in order. The pattern matches both `setCutkey` and
 * `minorCutkey`.
 */
const scenes = () => told.filter(({ name }) => /Cutkey/.test(name)).map(({ args }) => args[0]);
/** Counts the random numbers used so far, except those for the loot of dead creatures. */
const draws = () => prng.ledger?.filter(({ reason }) => !/loot|plot\.getCreature/i.test(reason)).length;

describe("spells on the caster's neighbours", () => {
  // Sums up a soul's condition as one string, which is empty if nothing has happened to it. The
  // parts have a fixed order, so a soul that is both confused and tame gives "confused tame".
  const state = (soul: Soul) =>
    [
      soul.dead() && "dead",
      soul.sleep && "asleep",
      soul.confused && "confused",
      soul.stun && `stun ${soul.stun}`,
      soul.freeze && `frozen ${soul.freeze}`,
      soul.stat("tame") && "tame",
    ]
      .filter(Boolean)
      .join(" ");

  // Each spell is cast next to a pig, a robber, a rock and an immortal pig. The last column is how many random
  // numbers the spell uses.
  test.each<[title: string, SpellKey, "full" | "weak" | "jest", string[], number]>([
    [
      "a confuse spell confuses all mortal neighbours",
      "confuse",
      "full",
      ["confused", "confused", "", ""],
      0,
    ],
    ["a weak confuse spell confuses one random neighbour", "confuse", "weak", ["", "confused", "", ""], 1],
    [
      "a jester's lucky confuse spell also tames the neighbours",
      "confuse",
      "jest",
      ["confused tame", "confused tame", "", ""],
      0,
    ],
    [
      "an ice spell freezes all neighbours for three turns",
      "ice",
      "full",
      ["frozen 3", "frozen 3", "frozen 3", "frozen 3"],
      0,
    ],
    [
      "a weak ice spell freezes all neighbours for two turns",
      "ice",
      "weak",
      ["frozen 2", "frozen 2", "frozen 2", "frozen 2"],
      0,
    ],
    ["a love spell tames all mortal neighbours", "love", "full", ["tame", "tame", "", ""], 0],
    ["a weak love spell tames one random neighbour", "love", "weak", ["", "tame", "", ""], 1],
    ["a newspaper spell puts people to sleep, not animals", "newspaper", "full", ["", "asleep", "", ""], 0],
    ["a weak newspaper spell stuns people, but no animals", "newspaper", "weak", ["", "stun 3", "", ""], 0],
    [
      "a jester's lucky newspaper spell also puts animals to sleep",
      "newspaper",
      "jest",
      ["asleep", "asleep", "", ""],
      0,
    ],
    ["a sleep spell puts all mortal neighbours to sleep", "sleep", "full", ["asleep", "asleep", "", ""], 0],
    ["a weak sleep spell only stuns the neighbours", "sleep", "weak", ["stun 3", "stun 3", "", "stun 3"], 0],
    ["a jester's lucky sleep spell kills the neighbours", "sleep", "jest", ["dead", "dead", "", "stun 3"], 0],
    ["a death spell kills all mortal neighbours", "death", "full", ["dead", "dead", "", "stun 1"], 3],
    ["a jester's lucky death spell tames neighbours", "death", "jest", ["tame", "tame", "", "stun 1"], 3],
  ])("%s", (_, spell, form, expected, count) => {
    // The weak confuse and love cases depend on the 0.5, with which the robber is picked and not
    // the pig. Another number can change the expected column.
    begin(meadow, {}, "map_farwander", [0.5]);
    // The order must match the expected states in the table. All four squares touch the hero's
    // square (2, 2).
    const souls = [beast("pig", 1, 1), beast("robber", 1, 2), beast("rock", 1, 3), beast("pig", 2, 1)];
    alter(souls[3], { immortal: 1 });
    // Clears the ledger again, because creating the beasts after `begin` may have used random
    // numbers.
    prng.ledger = [];
    // The form "full" sets neither flag.
    cast(spell, form === "weak", form === "jest");
    expect(souls.map(state)).toEqual(expected);
    expect(draws()).toBe(count);
    // Looks for the key anywhere in the list, because a scene can be logged more than once. The
    // lucky sleep spell logs it for each soul it kills, here for the pig and the robber.
    if (form === "jest") expect(scenes()).toContain(`jester_spell_${spell}_good`);
  });

  test("without any neighbours, a weak confuse spell uses a random number, and a weak love spell doesn't", () => {
    begin();
    cast("love", true);
    expect(draws()).toBe(0);
    cast("confuse", true);
    // The ledger isn't cleared between the two casts, so this is the total of both: 0 for love and
    // 1 for confuse.
    expect(draws()).toBe(1);
  });

  test("a beast that casts a love spell tames nobody", () => {
    begin();
    // From (1, 1), the witch touches both the pig at (0, 0) and the hero at (2, 2).
    const witch = beast("robber", 1, 1);
    const pig = beast("pig", 0, 0);
    cast("love", false, false, witch);
    expect(pig.stat("tame")).toBeFalsy();
  });

  test("a weak death spell kills one neighbour, and never an immortal one", () => {
    begin();
    const souls = [beast("pig", 1, 1, { immortal: 1 }), beast("pig", 1, 2), beast("pig", 1, 3)];
    cast("death", true);
    // Either of the two mortal pigs may die, so the test only counts the dead.
    expect(souls.filter((soul) => soul.dead())).toHaveLength(1);
    expect(souls[0].dead()).toBe(false);
  });

  test("an ice spell kills neighbours in water, and only freezes those on land", () => {
    begin([".....", ".~...", ".....", ".....", "....."]);
    const [swimmer, pig] = [beast("shark", 1, 1), beast("pig", 1, 2)];
    cast("ice");
    expect([swimmer.dead(), pig.dead()]).toEqual([true, false]);
    // The handler passes the caster to `killSoul`, and the kill appears in the hero's tally. The
    // frozen pig must not be in it.
    expect(hero.kills).toEqual({ shark: 1 });
  });
});

describe("spells on the caster", () => {
  test.each<[title: string, SpellKey, boolean, boolean, Partial<Hero>]>([
    ["a protect spell gives a protection of 2", "protect", false, false, { protect: 2 }],
    ["a weak protect spell gives a protection of 1", "protect", true, false, { protect: 1 }],
    ["a jester's lucky protect spell gives a protection of 3", "protect", false, true, { protect: 3 }],
    ["a time spell gives three extra turns", "time", false, false, { extraTurns: 3 }],
    ["a weak time spell gives two extra turns", "time", true, false, { extraTurns: 2 }],
    ["a jester's lucky time spell gives five extra turns", "time", false, true, { extraTurns: 5 }],
    [
      "a heal spell cures the poison and gives the caster one heart more than the maximum",
      "heal",
      false,
      false,
      { hp: 6, poison: null },
    ],
    [
      "a weak heal spell cures the poison and fills up the caster's hearts",
      "heal",
      true,
      false,
      { hp: 5, poison: null },
    ],
    [
      "a jester's lucky heal spell gives two hearts more than the maximum, but doesn't cure the poison",
      "heal",
      false,
      true,
      { hp: 7, poison: { turn: 0, count: 0 } },
    ],
  ])("%s", (_, spell, weak, jest, expected) => {
    begin(meadow, { hpMax: 5 });
    // The values differ from the expected ones, so that a spell without effect would fail. A
    // protection of 5 also shows that the protect spell replaces the old value: the result is 2,
    // not 7.
    Object.assign(hero, { hp: 1, protect: 5, poison: { turn: 0, count: 0 } });
    cast(spell, weak, jest);
    // Compares only the fields named in the table row, and ignores the rest of the hero.
    expect(hero).toMatchObject(expected);
  });

  // After the map type and the weak flag come the level, which is an index into `[top, first]`,
  // and the protection of a lucky spell. A protection of 0 means that the spell isn't lucky.
  test.each<[title: string, MapName, boolean, number, number]>([
    ["a home spell takes the hero out of a cave to the open land", "map_cave", false, 0, 0],
    ["a weak home spell takes the hero only to the first level of the cave", "map_cave", true, 1, 0],
    [
      "a home spell in a whale's belly takes the hero only to the first map below the open land",
      "map_whale",
      false,
      1,
      0,
    ],
    ["a jester's lucky home spell also protects the hero", "map_cave", false, 0, 2],
    ["a jester's lucky home spell in a whale's belly doesn't protect the hero", "map_whale", false, 1, 2],
  ])("%s", (_, type, weak, level, jest) => {
    begin();
    const top = map;
    const first = ground(meadow, "map_cave");
    // Builds a chain of three maps in which `second` lies below `first`, and `first` below the
    // open land. The home spell follows these parents to find its target.
    first.parent = top;
    const second = ground(meadow, type);
    second.parent = first;
    // The `cast` helper passes the shared `map` to the spell, so this must be the map on which the
    // hero now stands.
    map = second;
    put(hero, second, 2, 2);
    cast("home", weak, jest > 0);
    expect(hero.teleportTarget).toEqual({ map: [top, first][level], pos: new Pos(0, 0) });
    // In the whale, the lucky case has a `jest` of 2 but expects 0, because the handler gives no
    // protection to a swallowed hero.
    expect(hero.protect).toBe(type === "map_whale" ? 0 : jest);
  });
});

describe("fire", () => {
  test.each<[string, StatOverrides, boolean, boolean, number]>([
    ["a fire spell takes two hearts from a creature", {}, false, false, 2],
    ["a weak fire spell takes only one heart from a creature", {}, true, false, 1],
    ["a jester's lucky fire spell takes three hearts from a creature", {}, false, true, 3],
    [
      "a jester's lucky fire spell takes only two hearts from a creature with `resistMagic`",
      { resistMagic: true },
      false,
      true,
      2,
    ],
    ["a weak fire spell kills a creature with `slimy` at once", { slimy: 1 }, true, false, 9],
    ["a fire spell doesn't affect a creature with `noMagic`", { noMagic: 1 }, false, false, 0],
  ])("%s", (_, stats, weak, jest, loss) => {
    begin();
    const victim = beast("robber", 1, 1, { hp: 9, ...stats });
    // Sets the current hearts in addition to the stat, so that the loss is counted from exactly 9.
    victim.hp = 9;
    victim.freeze = 2;
    cast("fire", weak, jest);
    expect(victim.hp).toBe(9 - loss);
    // Fire that hurts also thaws the victim, while a creature with `noMagic` stays frozen for 2
    // turns. The slimy one loses all 9 hearts and dies, so its freeze isn't compared.
    if (!victim.dead()) expect(victim.freeze).toBe(loss ? 0 : 2);
  });

  test("a fire spell hurts the steed instead of its rider", () => {
    begin();
    const rider = beast("robber", 1, 1, { resistMagic: true });
    const steed = new Beast("horse", map);
    rider.mount(steed);
    const [hp, steedHp] = [rider.hp, steed.hp];
    cast("fire");
    // The steed loses the full two hearts although its rider has `resistMagic`. The lower limit of
    // 0 covers a steed with fewer than two.
    expect([rider.hp, steed.hp]).toEqual([hp, Math.max(steedHp - 2, 0)]);
  });

  test("a fire spell lights bombs, and burns webs, scrolls and wooden walls", () => {
    begin(["_____", "_#___", "_____", "_____", "_____"], {}, "map_hut");
    tileAt(1, 2).addTrap("web");
    tileAt(1, 3).addTrap("spike_pit");
    tileAt(2, 1).addItem(new Item("bomb", map));
    tileAt(2, 3).addItem(new Item("scroll of love", map));
    cast("fire");
    expect(tileAt(1, 1).type).toBe("grass");
    // The web disappears, but the spiked pit turns into a hole.
    expect([tileAt(1, 2).trap, tileAt(1, 3).trap?.type]).toEqual([null, "hole"]);
    expect(tileAt(2, 1).getItem()).toMatchObject({ type: "lit bomb", fuse: 2 });
    expect(tileAt(2, 3).getItem()).toBeNull();
  });
});

describe("nature", () => {
  test("a nature spell makes the land greener, poisons enemies, and puts swamps or webs under them", () => {
    begin(["dd...", "d.f..", ".....", "...f~", "....."]);
    const [pig, friend, lurker] = [beast("pig", 1, 1), beast("pig", 1, 3, { tame: 1 }), beast("pig", 1, 2)];
    prng.ledger = [];
    cast("nature");
    // The ground under an enemy becomes swamp, or gets a web if it is forest. The hero's own square becomes a hill,
    // and the other forest bears fruit.
    expect([1, 2, 3].map((y) => tileAt(1, y).type)).toEqual(["swamp", "forest", "forest"]);
    expect(tileAt(1, 2).trap?.type).toBe("web");
    expect(tileAt(2, 2).type).toBe("hill");
    expect(tileAt(3, 3).getItem()?.type).toBe("fruit");
    expect([pig, friend, lurker].map((soul) => !!soul.poison)).toEqual([true, false, true]);
    // One number is used for each shuffled entry, in the order of the handler: one web, no spikes,
    // one fruit tile and two enemies to poison. That makes 4.
    expect(draws()).toBe(1 + 0 + 1 + 2);
  });

  test("a weak nature spell in a cave puts spikes under the caster and a web under an enemy, but doesn't poison the enemy", () => {
    begin(["_____", "_____", "_____", "_____", "_____"], {}, "map_cave");
    const pig = beast("pig", 1, 1);
    prng.ledger = [];
    cast("nature", true);
    expect([tileAt(2, 2).trap?.type, tileAt(1, 1).trap?.type, pig.poison]).toEqual([
      "spike_pit",
      "web",
      null,
    ]);
    // One number for the web and one for the spikes. A weak spell returns before it shuffles the
    // enemies, so poison adds none.
    expect(draws()).toBe(2);
  });
});

describe("earth", () => {
  test("an earth spell crushes creatures and those that hide inside them, but spares immortal ones and pushes fliers aside", () => {
    begin();
    const [pig, god, bird] = [beast("pig", 1, 1), beast("pig", 1, 2, { immortal: 1 }), beast("bird", 1, 3)];
    // Only a bird in the air is pushed aside. On the ground it would be crushed like the pig.
    bird.flyup();
    pig.fillHidingPlace(new Beast("rat", map));
    cast("rock");
    // The rat comes out when the pig dies, and `makeRoom` then calls itself to crush the rat too,
    // so the rock is alone here.
    expect(tileAt(1, 1).souls.map(({ type }) => type)).toEqual(["rock"]);
    expect([pig.dead(), god.dead(), bird.dead()]).toEqual([true, false, false]);
    expect(bird.pos).not.toEqual(new Pos(1, 3));
    const around = centre.omniPos().map((pos) => map.getSoul(pos)?.type);
    // The immortal pig keeps its square, which leaves at most seven rocks. The limit of six allows
    // for one more square without a rock.
    expect(around.filter((type) => type === "rock").length).toBeGreaterThanOrEqual(6);
    // Index 1 is the square (1, 2), where the immortal pig still stands.
    expect(around[1]).toBe("pig");
  });

  test("a weak earth spell drops only four rocks, and a jester's lucky one puts coins under them", () => {
    begin();
    cast("rock", true, true);
    // An empty string stands for a square without a soul, so a coin shows up here only if
    // something stands on it. Indexes 1, 3, 4 and 6 are the squares that aren't diagonal.
    const around = centre.omniPos().map((pos) => (map.getSoul(pos) ? map.getTile(pos)?.getItem()?.type : ""));
    expect(around).toEqual(["", "coin3", "", "coin3", "coin3", "", "coin3", ""]);
  });
});

describe("water", () => {
  test("a water spell hurts neighbours unless they are `dry`, and starts a flood in a cave", () => {
    begin(["_____", "_____", "_____", "_____", "_____"], {}, "map_cave");
    const souls = [
      beast("robber", 1, 1),
      beast("robber", 1, 2, { resistMagic: true }),
      beast("robber", 1, 3, { dry: 1 }),
    ];
    for (const soul of souls) soul.hp = 5;
    hero.hp = 3;
    cast("water", true);
    // The weak spell deals 0.5, so the first robber drops from 5 to 4.5. `resistMagic` takes off
    // 0.5, which leaves nothing for the second.
    expect(souls.map((soul) => soul.hp)).toEqual([4.5, 5, 5]);
    cast("water");
    // The full spell deals 1 on top of the first cast: 4.5 becomes 3.5, and the resistant robber
    // loses 1 - 0.5 = 0.5.
    expect(souls.map((soul) => soul.hp)).toEqual([3.5, 4.5, 5]);
    expect([hero.hp, (map as CaveHabitat).flood]).toEqual([3, 2]);
    // The weak cast has already started the flood. The second cast finds `flood` set and logs no
    // further scene.
    expect(scenes()).toEqual(["flood_start"]);
  });
});

describe("wind", () => {
  const row = [".......", ".......", ".......", ".......", "......."];

  // `spot.persist` is the number of turns for which a wolf remembers the caster. For the second wolf, that is as long
  // as the stun.
  test.each<[string, boolean, boolean, number, number]>([
    ["a wind spell carries creatures one square away", false, false, 1, 2],
    ["a weak wind spell also carries creatures one square away", true, false, 1, 1],
    ["a jester's lucky wind spell carries creatures three squares away", false, true, 3, 2],
  ])("%s", (_, weak, jest, way, stun) => {
    // Nine columns are just enough for the lucky spell, which carries the wolves from columns 3
    // and 5 to the edges at 0 and 8.
    begin(Array(9).fill(".".repeat(9)));
    put(hero, map, 4, 4);
    const [first, second] = [beast("wolf", 4, 3), beast("wolf", 4, 5)];
    cast("wind", weak, jest);
    expect([first, second].map((wolf) => [wolf.pos.y, wolf.stun])).toEqual([
      [3 - way, stun],
      [5 + way, stun],
    ]);
    // The first wolf gets 0 because the handler's `stun` is still 0 when its turn comes, and the
    // second gets the first one's stun. After a lucky spell, both land too far from their old
    // squares to be given a spot.
    expect([first.spot?.persist, second.spot?.persist]).toEqual(jest ? [undefined, undefined] : [0, stun]);
  });

  test("a hero's wind spell carries creatures over others in their way, but a beast's wind spell doesn't", () => {
    begin(row);
    const [pig, cow] = [beast("pig", 2, 3), beast("cow", 2, 4)];
    cast("wind");
    // The pig passes over the cow at column 4 and lands on 5. The cow is two squares from the
    // hero, so the spell doesn't touch it.
    expect([pig.pos.y, cow.pos.y]).toEqual([5, 4]);

    begin(row);
    const witch = beast("robber", 2, 4);
    const [near, far] = [beast("pig", 2, 5), beast("pig", 2, 6)];
    cast("wind", false, false, witch);
    // The far pig blocks the near one, which stays at column 5 and is stunned for the 4 turns of a
    // full-strength collision. The far pig isn't next to the witch.
    expect([near.pos.y, near.stun, far.stun]).toEqual([5, 4, 0]);
  });

  test("a wind spell leaves a creature where it is if no free square is within reach", () => {
    begin([".".repeat(5), ".".repeat(5), ".".repeat(110), ".".repeat(5), ".".repeat(5)]);
    // The pigs fill columns 3 to 106. The first one is tried on 99 squares, columns 4 to 102,
    // which are all taken, so it gets neither a landing place nor a wall.
    const pigs = Array.from({ length: 104 }, (_, n) => beast("pig", 2, 3 + n));
    cast("wind");
    expect([pigs[0].pos.y, pigs[0].stun]).toEqual([3, 0]);
  });
});

describe("casting", () => {
  test("a random number decides whether a jester's spell is lucky, unless the spell is weak", () => {
    begin(meadow, { jester: true }, "map_farwander", [0.9]);
    // The protect handler itself uses no random numbers, so any that are counted here come from
    // `Item.castSpell`.
    Item.castSpell(hero.pos, map, hero, "protect", true);
    expect([draws(), hero.protect]).toEqual([0, 1]);
    Item.castSpell(hero.pos, map, hero, "protect");
    // The lucky spell gives 2 + 1 = 3, which replaces the 1 from the weak spell.
    expect([draws(), hero.protect]).toEqual([1, 3]);
  });

  test("a newspaper spell uses a random number for its picture, even if the spell is weak", () => {
    begin();
    Item.castSpell(hero.pos, map, hero, "newspaper", true);
    expect([draws(), hero.getDeed("newspaper")]).toEqual([1, 1]);
  });

  test("reading a scroll identifies other scrolls of its type on the map, and an arcane hero stores its spell", () => {
    begin(meadow, { arcane: true, human: 1 });
    const [scroll] = give(hero, "scroll of sleep");
    tileAt(0, 0).addItem(new Item("scroll of sleep", map));
    // Checks the scroll before it is read, while its name and picture don't yet reveal the spell.
    expect([scroll.displayName(true), scroll.getImage()]).toEqual(["mysterious scroll", "scroll"]);
    expect(scroll.action(hero, map)).toBe(1);
    expect(tileAt(0, 0).getItem()?.getImage()).toBe("scroll_sleep");
    expect([hero.getItem("scroll"), hero.storeSpell, hero.getDeed("scroll")]).toEqual([null, "sleep", 1]);
  });

  test("identified scrolls get their new picture, except on the square from which they were identified", () => {
    begin(meadow, { human: 1 });
    const scrolls = [tileAt(2, 2), tileAt(2, 4)].map((tile) => {
      const scroll = new Item("scroll of sleep", map);
      tile.addItem(scroll);
      return scroll;
    });
    // Empties the array that `stage` returned, so that only calls made by `identifyType` are left
    // to compare.
    told.length = 0;
    scrolls[0].identifyType(hero.pos, map, hero);
    // Keeps the item and the kind of movement from each logged call.
    const shown = told.filter(({ name }) => name === "itemMovement").map(({ args }) => [args[1], args[4]]);
    // The old picture is removed before the new one appears. The scroll at (2, 2) is missing
    // because that position was passed to `identifyType`.
    expect(shown).toEqual([
      [scrolls[1], move_gone_instant],
      [scrolls[1], move_instant],
    ]);
  });

  test("reading a letter takes no time and doesn't use up the letter", () => {
    begin(meadow, { human: 1 });
    const [letter] = give(hero, "letter");
    // The result is 2 here, whereas reading the spell scroll above returns 1.
    expect(letter.action(hero, map)).toBe(2);
    // `getItem("scroll")` finds letters as well as spell scrolls.
    expect(hero.getItem("scroll")).toBe(letter);
  });
});
