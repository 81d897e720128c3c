// Plays many games as a beginner would, and counts what happened in them. This helps to balance the game.
//   npx tsx tools/census.ts [heroes, e.g. elf,orc, or all] [play modes, e.g. 124] [games for each] [first seed]

import { getSquarePosArray } from "../src/logic/core/helpers";
import { log, player, plot } from "../src/logic/run";
import { heroes, startGame, waryPlayer } from "../src/logic/testing/play";

const [who = "all", modes = "2", games = "4", first = "1"] = process.argv.slice(2);

/** Counts in how many games each thing occurred, by its name. */
class Tally extends Map<string, number> {
  add(names: Iterable<string>): void {
    for (const name of names) this.set(name, (this.get(name) ?? 0) + 1);
  }

  override toString(): string {
    return [...this]
      .sort((a, b) => b[1] - a[1])
      .map(([name, count]) => `${name} ${count}`)
      .join(", ");
  }
}

const ends = new Tally();
const met = new Tally();
const quests = new Map<string, { won: number; lost: number; open: number; turns: number }>();
const taken = new Tally();
const rows: { hero: string; mode: string; figures: Record<string, number> }[] = [];

function play(hero: string, mode: string, seed: number): void {
  const engine = startGame({ hero, seed, playmode: Number(mode) });
  const next = waryPlayer(seed);
  const beasts = new Set<string>();
  const maps = new Set<number>();
  while (!player.dead()) {
    const result = engine.applyCode(next());
    if (result) for (const _ of engine.follow(result));
    log.getEvents(true);
    log.consumeCutscene();
    if (!player.map.isOpenMap()) maps.add(player.map.id);
    for (const pos of getSquarePosArray(player.pos, 3)) {
      const soul = player.map.getSoul(pos);
      if (soul && !soul.isHero() && player.canSee(soul)) beasts.add(soul.type);
    }
  }
  ends.add([player.win ? "Won!" : player.getKillDesc()]);
  met.add(beasts);
  for (const { type, complete, success, actionCountStart } of Object.values(plot.quests)) {
    const row = quests.get(type) ?? { won: 0, lost: 0, open: 0, turns: 0 };
    quests.set(type, row);
    row[!complete ? "open" : success ? "won" : "lost"]++;
    if (!complete) row.turns += plot.actionCount - actionCountStart;
  }
  taken.add(Object.keys(player.itemPickups));
  const figures = {
    inputs: plot.tapCount,
    level: plot.level(),
    kills: player.killCount,
    tames: player.tameCount,
    beasts: beasts.size,
    items: Object.keys(player.itemPickups).length,
    places: maps.size,
    quests: player.quests,
    wins: player.win,
    score: engine.score(true),
  };
  rows.push({ hero, mode, figures });
}

function report(name: string, some: typeof rows): void {
  const mean = (key: string) => some.reduce((sum, { figures }) => sum + figures[key], 0) / some.length;
  const figures = Object.keys(some[0].figures).map((key) => `${key} ${mean(key).toFixed(1)}`);
  console.log(name.padEnd(11), figures.join("  "));
}

const classes = who === "all" ? heroes : who.split(",");
for (const hero of classes) {
  for (const mode of modes) {
    for (let game = 0; game < Number(games); game++) play(hero, mode, Number(first) + rows.length);
  }
  report(
    hero,
    rows.filter((row) => row.hero === hero),
  );
}
for (const mode of modes) {
  report(
    `mode ${mode}`,
    rows.filter((row) => row.mode === mode),
  );
}
console.log(
  "\nquest       games  won  lost  open  average turns from an open quest's start to the game's end",
);
for (const [type, { won, lost, open, turns }] of [...quests].sort()) {
  const counts = [won + lost + open, won, lost, open].map((count) => `${count}`.padStart(5));
  console.log(type.padEnd(11), ...counts, ` ${open ? (turns / open).toFixed(0) : ""}`);
}
console.log(`\nends of the games: ${ends}\n\ncreatures met: ${met}\n\nitems picked up: ${taken}`);
