// Makes every sound of the game, or only those that are named: npm run sounds -- coin gamemusic
import { mkdirSync, writeFileSync } from "node:fs";
import { dirname } from "node:path";
import { fileURLToPath } from "node:url";
import { type SoundKey, soundMap } from "../../src/audio/soundMap";
import { effects } from "./effects";
import { encode } from "./encode";
import { master, trim } from "./master";
import { perform } from "./song";
import { songs } from "./songs";
import type { Sound } from "./synth";

/** Loudness of the music, and of the loudest moment of an effect. */
const musicLevel = -17;
const effectLevel = -15;

/** Effects that are heard at every turn lie lower than those that tell news. */
const quieter: Partial<Record<SoundKey, number>> = {
  dialogue: 11,
  foot1: 10,
  foot2: 10,
  swim: 8,
  next: 4,
  next3: 5,
  back: 4,
  shake: 6,
  struggle: 3,
  snore: 5,
  miss: 4,
  read: 3,
  score01: 0,
};

function produce(key: SoundKey): Sound {
  const song = songs[key];
  if (song) return trim(master(perform(song), song.end ? effectLevel : musicLevel), 0.001, song.end ? 1 : 0.004);
  const recipe = effects[key];
  if (!recipe) throw new Error(`No recipe for the sound "${key}"`);
  return trim(master(recipe(), effectLevel - (quieter[key] ?? 0), 0.08), 0.001, 0.02);
}

const all = Object.keys(soundMap) as SoundKey[];
const named = process.argv.slice(2);
const unknown = named.filter((key) => !all.includes(key as SoundKey));
if (unknown.length) throw new Error(`No sound is called ${unknown.join(" or ")}`);

for (const key of named.length ? (named as SoundKey[]) : all) {
  const path = fileURLToPath(new URL(`../../public/${soundMap[key]}`, import.meta.url));
  const file = await encode(produce(key), path);
  mkdirSync(dirname(path), { recursive: true });
  writeFileSync(path, file);
  console.log(`${key.padEnd(16)}${(file.length / 1024).toFixed(0).padStart(5)} KB`);
}
