import { expect, test } from "vitest";
import { soundMap } from "../../src/audio/soundMap";
import { effects } from "./effects";
import { string } from "./instruments";
import { perform, pitch, read, type Song } from "./song";
import { songs } from "./songs";
import { rate } from "./synth";

test("each sound of the game has one recipe", () => {
  expect([...Object.keys(songs), ...Object.keys(effects)].sort()).toEqual(Object.keys(soundMap).sort());
});

/** Returns the notes of a part as text, such as "60+64 from 0.5 for 0.25". Times are in bars. */
const written = (part: string, chords: string) =>
  read(part, chords, 8, pitch("c3")).map(
    ({ pitches, start, length }) => `${pitches.join("+")} from ${start} for ${length}`,
  );

test.each([
  [
    "the lengths of the notes divide a bar",
    "c4/3 d4 . e4/3",
    "C",
    ["60 from 0 for 0.375", "62 from 0.375 for 0.125", "64 from 0.625 for 0.375"],
  ],
  [
    "a note can continue in the next bar",
    "c4 | -/2 d4/2",
    "C | C",
    ["60 from 0 for 1.5", "62 from 1.5 for 0.5"],
  ],
  [
    "the steps 1, 3, 8 and 10 get their pitches from the chord",
    "1 3 8 10",
    "Am D/F#",
    ["57 from 0 for 0.25", "60 from 0.25 for 0.25", "62 from 0.5 for 0.25", "66 from 0.75 for 0.25"],
  ],
  [
    "a note that is taken from a chord changes its pitch when the next chord begins",
    "*",
    "C F",
    ["48+52+55 from 0 for 0.5", "53+57+48 from 0.5 for 0.5"],
  ],
  ["a note such as c4 continues when the chord changes", "c4", "C F", ["60 from 0 for 1"]],
  ["a chord with four tones is played without its root", "*", "G7", ["59+50+53 from 0 for 1"]],
  ["a part that is shorter than its chords repeats", "1", "C | F", ["48 from 0 for 1", "53 from 1 for 1"]],
  ["the marks of a drum divide a bar evenly", "x..o", "C", [" from 0 for 0", " from 0.75 for 0"]],
])("%s", (_, part, chords, notes) => {
  expect(written(part, chords)).toEqual(notes);
});

test.each([
  ["c4/3 d4/4", "C", "7 steps in a bar of 8"],
  ["h4", "C", 'No note: "h4"'],
  ["c4", "Cx", 'No chord: "Cx"'],
])('reading the notes "%s" over the chord %s throws an error', (part, chords, message) => {
  expect(() => written(part, chords)).toThrow(message);
});

test("a note that rings past the end of a loop is heard at its start", () => {
  const song: Song = {
    tempo: 240,
    beats: 4,
    steps: 8,
    band: { string: { play: string(0.5, 2), level: 1, room: 0.3 } },
    sections: { only: { chords: "C", string: "./7 c4" } },
    order: "only",
  };
  const start = ([played]: Float32Array[]) =>
    played.slice(0, rate / 20).some((sample) => Math.abs(sample) > 0.01);
  expect(start(perform(song))).toBe(true);
  expect(start(perform({ ...song, end: 1 }))).toBe(false);
});

test.each([220, 440, 987])("a plucked string of %i Hz is in tune", (hz) => {
  const sound = string(0.5, 2)(hz, 0.6);
  const strength = (at: number) => {
    let [x, y] = [0, 0];
    for (let i = 0; i < rate / 2; i++) {
      const level = sound[i] * Math.sin((2 * Math.PI * i) / rate) ** 2;
      x += level * Math.cos((2 * Math.PI * at * i) / rate);
      y += level * Math.sin((2 * Math.PI * at * i) / rate);
    }
    return x * x + y * y;
  };
  const [flat, sharp] = [hz * 0.985, hz * 1.015];
  expect(strength(hz)).toBeGreaterThan(2 * Math.max(strength(flat), strength(sharp)));
});
