// Plays a random game and prints what happens on each input.
//   npx tsx tools/story.ts [hero] [seed] [play mode] [inputs] [wary|random] [hearts] [quest]

import type { QuestType } from "../src/data/questData";
import { getSquarePosArray } from "../src/logic/core/helpers";
import type { Random } from "../src/logic/core/random";
import { log, player, plot, prng } from "../src/logic/run";
import { randomPlayer, startGame, waryPlayer } from "../src/logic/testing/play";
import { redMarks } from "../src/logic/testing/seek";

const [hero = "human", seed = "1", playmode = "2", inputs = "200", manner = "wary", hearts, quest] =
  process.argv.slice(2);
const engine = startGame({
  hero,
  seed: Number(seed),
  playmode: Number(playmode),
  hearts: Number(hearts) || undefined,
  quest: quest as QuestType | undefined,
});
const next = (manner === "wary" ? waryPlayer : randomPlayer)(Number(seed));

/**
 * Returns the squares around the hero as text, one character each: the soul there, otherwise "*" for an item,
 * otherwise the terrain.
 */
function scene(): string {
  const rows: string[] = [];
  for (let x = -2; x <= 2; x++) {
    let row = "";
    for (let y = -2; y <= 2; y++) {
      const tile = player.map.getTile(player.pos.newOffset(x, y));
      const soul = tile?.getSoul();
      row += !tile?.visible
        ? "  "
        : `${soul?.isHero() ? "@" : soul && player.canSee(soul) ? soul.type[0].toUpperCase() : tile.getItem() ? "*" : tile.type[0]} `;
    }
    rows.push(row);
  }
  return rows.join("|");
}

console.log(
  `${hero}, seed ${seed}, mode ${playmode}: ${player.hp} hearts, ${player.allItemsList().join(", ")}`,
);
let told = 0;
for (let tries = 0; told < Number(inputs) && tries < 5000 && !player.dead(); tries++) {
  const code = next();
  const before = player.hp;
  const result = engine.applyCode(code);
  if (!result) continue;
  told++;
  for (const _ of engine.follow(result));
  const events = log
    .getEvents(true)
    .flatMap(({ delta }) => (delta.type === "effects" && delta.name ? [delta.name] : []))
    .slice(0, 12);
  const speech = log.miniTutorialsSpeech(true);
  const scene1 = log.consumeCutscene();
  const souls = getSquarePosArray(player.pos, 2)
    .flatMap((pos) => player.map.getSoul(pos) ?? [])
    .filter((soul) => !soul.isHero() && player.canSee(soul))
    .map((soul) => `${soul.type}(${soul.hp})`);
  console.log(
    `${told}. [${code}] ${player.map.type} ${player.pos} L${plot.level()} hp ${before}->${player.hp} $${player.coins} ${player.allItemsList().join(",")} | ${scene()}`,
  );
  if (souls.length) console.log(`     nearby: ${souls.join(", ")}`);
  const [goal] = redMarks();
  if (goal) console.log(`     quest goal: ${goal}`);
  if (events.length) console.log(`     effects: ${events.join(", ")}`);
  if (speech) console.log(`     speech: ${speech.title}: ${speech.content}`);
  if (scene1?.text) console.log(`     cutscene: ${String(scene1.text).replaceAll("\n", " ")}`);
}
console.log(
  player.win ? "Won!" : player.dead() ? `Dead: ${player.getKillDesc()}` : "Still alive.",
  `score ${engine.score(true)}`,
  `random numbers ${(prng as Random).useCount}`,
);
