import { brush, doubleBass, flute, harp, musicBox, pad, softKick, strings } from "../instruments";
import type { Song } from "../song";

/** Music on the title screen: the main tune as a waltz, on a music box. */

const waltz = {
  harp: "1 5 8 10 8 5",
  bass: "1/4 5/2",
  kick: "x..",
  brush: ".xx",
};

const verse = {
  ...waltz,
  chords: "C | Em/B | F/A | C/G | Am | F | Dm | G",
  box: `g4 c5 d5 e5/3 | d5/2 b4 g4/3 | a4 c5 d5 f5/3 | e5/2 d5 c5/3
    | a4 c5 d5 e5/2 g5 | a5/3 g5 f5/2 | f5/2 e5 d5/3 | d5/4 g4/2`,
};

const close = {
  ...verse,
  chords: "C | Em/B | F/A | C/G | Am | F | Dm G | C",
  box: `g4 c5 d5 e5/3 | d5/2 b4 g4/3 | a4 c5 d5 f5/3 | e5/2 d5 c5/3
    | a4 c5 d5 e5/2 g5 | a5/3 c6 a5/2 | f5 e5 d5 b4/2 d5 | c5/6`,
};

export const menumusic: Song = {
  tempo: 108,
  beats: 3,
  steps: 6,
  echo: 1,
  room: 2.2,
  band: {
    box: { play: musicBox, level: 0.5, echo: 0.2, room: 0.35, side: 0.15 },
    flute: { play: flute, level: 0.3, echo: 0.12, room: 0.4, side: -0.4 },
    violins: { play: strings(0.12, 1900), level: 0.5, room: 0.45, side: -0.45 },
    harp: { play: harp, level: 0.44, low: "c3", room: 0.25, side: 0.5 },
    pad: { play: pad, level: 0.36, low: "e3", room: 0.4 },
    bass: { play: doubleBass, level: 0.5, low: "g1" },
    kick: { play: softKick, level: 0.42 },
    brush: { play: brush, level: 0.32, side: -0.45 },
  },
  sections: {
    open: {
      chords: "C | F/C | C | G/C",
      harp: "1 5 8 10 12 15 | 1 5 8 10 8 5",
      box: ". | . | . | ./3 b5 a5 g5",
    },
    verse: { ...verse, kick: "...", brush: "..." },
    close: { ...close, pad: "*" },
    rise: {
      ...waltz,
      chords: "F | G | Em | Am | F | G | C | C7",
      violins: `c5/2 f5/2 a5/2 | g5/3 f5 d5/2 | b4/2 e5/2 g5/2 | e5/3 d5 c5/2
        | c5/2 f5/2 a5/2 | b5/3 a5 g5/2 | g5/2 e5 c5/3 | e5/3 bb4/3`,
      pad: "*",
    },
    height: {
      ...waltz,
      chords: "F | G | Em | Am | F | D7/F# | Gsus4 | G",
      violins: `c5/2 f5/2 a5/2 | g5/3 f5 d5/2 | b4/2 e5/2 g5/2 | c6/3 b5 a5/2
        | a5/2 c6/2 a5/2 | c6/3 a5 f#5/2 | g5/6 | -/4 ./2`,
      box: ". | . | . | . | . | . | c6 g5 d5 c5 d5 g5 | b5 g5 d5 b4 d5 g5",
      pad: "*",
    },
    dream: {
      chords: "Ab | Bb | C | C | Fm | Bb | G | G7",
      harp: "1 5 8 10 8 5",
      flute: `eb5/2 c5/2 ab4/2 | f5/2 d5/2 bb4/2 | e5/4 g5/2 | -/4 ./2
        | ab5/2 f5/2 c5/2 | bb5/2 f5/2 d5/2 | g5/4 d5/2 | b4/2 d5/2 f5/2`,
      pad: "*",
      bass: "1/6",
    },
    home: {
      ...close,
      pad: "*",
      violins: "c5/6 | b4/6 | c5/6 | g4/6 | c5/4 e5/2 | f5/6 | d5/3 b4/3 | g4/6",
      flute: ". | . | . | . | . | . | . | ./2 e5 g5 c6/2",
    },
  },
  order: "verse close rise height dream home open",
};
