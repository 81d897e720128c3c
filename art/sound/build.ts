// Creates all sounds of the game, or only the named ones: npm run sounds -- coin gamemusic
import { mkdirSync, writeFileSync } from "node:fs";
import { dirname } from "node:path";
import { fileURLToPath } from "node:url";
import { type SoundKey, soundMap, sources } from "../../src/audio/soundMap";
import { effects } from "./effects";
import { encode } from "./encode";
import { cut, master, mix, rest } from "./master";
import { perform } from "./song";
import { songs } from "./songs";
import type { Sound } from "./synth";

/** The loudness of looped music in decibels. */
const musicLevel = -18;
/** The loudness of effects and of the film's music in decibels. */
const effectLevel = -15;

/**
 * How many decibels an effect is quieter than `effectLevel`. Effects that sound on every turn are quieter than those
 * that tell the player something important. Negative numbers make an effect louder.
 */
const quieter: Partial<Record<SoundKey, number>> = {
  hit1: -5,
  hit2: -5,
  death: -2,
  getitem: 3,
  coin: 5,
  dialogue: 7,
  foot1: 7,
  foot2: 9,
  swim: 6,
  next: 4,
  next3: 5,
  back: 4,
  shake: 2,
  struggle: 3,
  snore: 5,
  miss: 4,
  read: 3,
};

function produce(key: SoundKey): Sound[] {
  const [song, recipe] = [songs[key], effects[key]];
  if (song) {
    // Fade out the last 4 ms of a loop, so that it doesn't click where it repeats.
    const [level, fall] = song.end ? [effectLevel, 1] : [musicLevel, 0.004];
    return master(perform(song), level).map((channel) => rest(channel, 0.001, fall));
  }
  if (recipe) return master([recipe()], effectLevel - (quieter[key] ?? 0), 0.08).map(cut);
  throw new Error(`No recipe for the sound "${key}"`);
}

const all = Object.keys(soundMap) as SoundKey[];
const named = process.argv.slice(2);
const unknown = named.filter((key) => !all.includes(key as SoundKey));
if (unknown.length) throw new Error(`No sound is called ${unknown.join(" or ")}`);

const folder = new URL("../../public/", import.meta.url);
for (const key of named.length ? (named as SoundKey[]) : all) {
  const channels = produce(key);
  const sizes: string[] = [];
  for (const source of sources(key)) {
    const path = fileURLToPath(new URL(source, folder));
    const spare = source !== soundMap[key];
    const file = await encode(spare ? [mix(channels)] : channels, path, !!songs[key]);
    mkdirSync(dirname(path), { recursive: true });
    writeFileSync(path, file);
    sizes.push(`${(file.length / 1024).toFixed(0).padStart(5)} KB`);
  }
  console.log(`${key.padEnd(16)}${sizes.join("")}`);
}
