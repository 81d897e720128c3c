/*
 * Describes one piece of music as data. The band ties each part to an instrument and its place in
 * the mix, the sections give the parts their notes as text, and the order strings the sections
 * together. Apart from `chords`, the keys of a section are names of parts in `band`, so a part
 * must be renamed in both. Three of the five sections start from the shared accompaniment `dark`,
 * and one takes just its glass part.
 */
import { bell, doubleBass, drop, glass, harp, ocarina, pad, rim, softKick, taiko } from "../instruments";
import type { Song } from "../song";

/** Music in caves: the main tune, slow and dark, on a clay flute with long echoes. */

const dark = {
  glass: "1 . 5 . 8? . 5? . | . . 10 . 8? . 5? .",
  pad: "*",
  bass: "1/5 1/3",
  kick: "x.....x.........",
  rim: "........x.......|............o...",
};

/**
 * A number after a note's slash is its length in steps, and a note without one lasts one step.
 * Each melody bar must add up to `steps`: `e4 a4 b4 c5/5` gives 1 + 1 + 1 + 5 = 8. In `lake` the
 * harp has the tune, without the kick, rim and glass of `dark`. The order ends with `mouth`, whose
 * last chord, E, leads to the Am that opens `descent`.
 */
export const cavemusic: Song = {
  tempo: 80,
  beats: 4,
  steps: 8,
  echo: 0.75,
  room: 3.4,
  band: {
    ocarina: { play: ocarina, level: 0.33, echo: 0.4, room: 0.45 },
    harp: { play: harp, level: 0.6, low: "a3", echo: 0.3, room: 0.4, side: -0.5 },
    glass: { play: glass, level: 0.4, low: "a4", echo: 0.35, room: 0.5, side: 0.6 },
    bell: { play: bell, level: 0.36, room: 0.6, side: -0.75 },
    pad: { play: pad, level: 0.42, low: "c3", room: 0.5 },
    bass: { play: doubleBass, level: 0.62, low: "g1", room: 0.1 },
    kick: { play: softKick, level: 0.5, room: 0.2 },
    taiko: { play: taiko, level: 0.34, room: 0.5 },
    rim: { play: rim, level: 0.45, echo: 0.5, room: 0.5, side: 0.75 },
    drop: { play: drop, level: 0.4, echo: 0.7, room: 0.6, side: -0.9 },
  },
  sections: {
    mouth: {
      chords: "Am | F | Am | E",
      glass: dark.glass,
      pad: "*",
      taiko: "X... | .... | x... | ..x.",
      drop: "..........x..... | ......o......... | ................ | ...x........o...",
    },
    descent: {
      ...dark,
      chords: "Am | F | C/G | G | Am | F | Dm | E",
      ocarina: `e4 a4 b4 c5/5 | ./2 c5 b4 a4/4 | g4/2 c5/2 e5/4 | d5/6 ./2
        | e4 a4 b4 c5/3 e5/2 | f5/3 e5 c5/4 | d5/3 c5 a4/2 f4/2 | e4/4 g#4/4`,
    },
    hall: {
      ...dark,
      chords: "F | G | Em | Am | F | G | Bb | E",
      ocarina: `a4/4 c5/4 | b4/3 d5 g5/4 | e5/3 d5 b4/4 | c5/2 b4 a4/5
        | a4/2 c5/2 f5/4 | g5/3 f5 d5/4 | f5/3 d5 bb4/4 | e5/2 d5 b4 g#4/4`,
      harp: "1 5 8 10 8 5 3 5",
      taiko: "x... | ....",
    },
    lake: {
      chords: "Dm | Am | Dm | Am | F | C | Bb | E",
      harp: `f4 a4 d5 f5 e5 d5 a4/2 | e4 a4 c5 e5/5 | f4 a4 d5 a5 g5 f5 d5/2 | e5/3 c5 a4/4
        | c5 f5 a5/2 g5 f5 c5/2 | e5/3 g5 e5/4 | d5 f5 bb5/2 a5 f5 d5/2 | e5 g#5 b5/6`,
      pad: "*",
      bass: "1/8",
      bell: "a4 | . | . | . | a4 | . | . | .",
      drop: "......x......... | ................ | ............o... | ..x.............",
    },
    ascent: {
      ...dark,
      chords: "Am | F | C/G | G | Am | F | Dm E | Am",
      ocarina: `e4 a4 b4 c5/5 | ./2 c5 b4 a4/4 | g4/2 c5/2 e5/4 | d5/6 ./2
        | e4 a4 b4 c5/3 e5/2 | a5/3 e5 c5/4 | d5/2 f5/2 e5 d5 b4/2 | a4/7 .`,
      harp: ". | . | . | . | 1 5 8 10 8 5 3 5",
    },
  },
  order: "descent hall lake ascent mouth",
};
