import {
  accordion,
  clap,
  doubleBass,
  fiddle,
  guitar,
  harp,
  kick,
  pad,
  surf,
  taiko,
  tambourine,
} from "../instruments";
import { fill, type Song } from "../song";

/** Music at sea: a shanty with dark verses and a bright chorus, and the sound of surf. */

const roll = {
  guitar: "1/2 *? 5/2 *?",
  bass: "1/3 5/3",
  kick: "x.....x..x..",
  tambourine: "...x.....x.x",
};

const verse = {
  ...roll,
  chords: "Em | Em | D | D | C | G | D | Em",
  squeeze: `b4/2 e5 e5/2 f#5 | g5/2 f#5 e5/3 | a4/2 d5 d5/2 e5 | f#5/2 e5 d5/3
    | c5/2 e5 g5/2 e5 | d5/2 g5 b5/3 | a5/2 g5 f#5/2 d5 | e5/5 .`,
};

const chorus = {
  ...roll,
  chords: "G | D | Em | C | G | D | C D | G",
  squeeze: `d5 g5 a5 b5/3 | a5/2 f#5 d5/3 | e5 g5 a5 b5/2 g5 | c6/2 g5 e5/3
    | d5 g5 a5 b5/2 d6 | d6/2 a5 f#5/3 | e5/2 g5 f#5/2 a5 | g5/5 .`,
  clap: fill("...x.....x..", "...x..x..xxx"),
};

export const oceanmusic: Song = {
  tempo: 92,
  beats: 2,
  steps: 6,
  echo: 1,
  band: {
    squeeze: { play: accordion, level: 0.45, echo: 0.08, room: 0.2 },
    fiddle: { play: fiddle, level: 0.46, echo: 0.1, room: 0.35, side: -0.5 },
    harp: { play: harp, level: 0.55, low: "e3", room: 0.3, side: 0.5 },
    guitar: { play: guitar, level: 0.48, low: "e3", room: 0.12, side: 0.45 },
    pad: { play: pad, level: 0.36, low: "g3", room: 0.4 },
    bass: { play: doubleBass, level: 0.62, low: "g1" },
    kick: { play: kick, level: 0.36 },
    taiko: { play: taiko, level: 0.34, room: 0.4 },
    clap: { play: clap, level: 0.45, room: 0.3, side: -0.45 },
    tambourine: { play: tambourine, level: 0.4, side: -0.6 },
    surf: { play: surf, level: 0.22 },
  },
  sections: {
    shore: {
      chords: "Em | Em | Em | D",
      guitar: "1/2 *? 5/2 *?",
      bass: ". | . | 1/3 5/3 | 1/3 5/3",
      surf: "x | . | X | .",
    },
    verse,
    second: {
      ...verse,
      chords: "Em | Em | D | D | C | G | Am B7 | Em",
      squeeze: `b4/2 e5 e5/2 f#5 | g5/2 f#5 e5/3 | a4/2 d5 d5/2 e5 | f#5/2 e5 d5/3
        | e5/2 g5 c6/2 b5 | b5/2 g5 d5/3 | c5 d5 e5 d#5/2 f#5 | e5/5 .`,
      fiddle: "e4/6 | b4/6 | f#4/6 | a4/6 | g4/6 | b4/6 | a4/3 b4/3 | g4/6",
    },
    chorus,
    again: { ...chorus, fiddle: "b4/6 | a4/6 | g4/6 | g4/6 | b4/6 | a4/6 | g4/3 a4/3 | b4/6", pad: "*" },
    calm: {
      chords: "C | G/B | Am | Em | C | G/B | Am | B7",
      harp: "1 5 8 10 12 10",
      fiddle: `g5/6 | d5/3 b4/3 | c5/3 e5/3 | b4/6 | g5/4 a5/2 | b5/3 d6/3 | c6/3 a5/3 | b5/3 a5 f#5 d#5`,
      pad: "*",
      bass: "1/6",
      surf: "X | . | . | x | . | X | . | .",
    },
    squall: {
      chords: "Em | Am | D | G | C | F#dim | B7 | B7",
      fiddle: `b5/2 a5 g5 f#5 e5 | c6/3 a5/3 | a5/2 g5 f#5 e5 d5 | b5/3 g5/3
        | g5/2 f#5 e5 d5 c5 | a5/3 f#5/3 | b4 d#5 f#5 a5/2 f#5 | b5/3 a5 f#5 d#5`,
      guitar: "1 5? 8? 1 5? 8?",
      pad: "*",
      bass: "1/2 1 1/2 1",
      kick: "x...x.x...x.",
      taiko: "X..... | ...... | x..... | ...x.x",
      surf: "X | . | X | . | X | . | X | .",
    },
    // The accordion calls, and the fiddle answers.
    haul: {
      chords: "Em | D | Em | Bm | C | G | Am | D",
      squeeze: `e5/2 e5 b5/2 a5 | f#5/2 d5 a4/3 | g5/2 f#5 e5/2 g5 | d5/2 b4 f#4/3
        | g5/2 g5 c6/2 b5 | g5/2 f#5 d5/3 | c6/2 b5 a5/2 g5 | f#5/3 d5/3`,
      fiddle: ". | a5/2 f#5 d5/3 | . | f#5/2 d5 b4/3 | . | b5/2 a5 g5/3 | . | a5/5 .",
      guitar: "*/3 */3",
      bass: "1/3 1/2 5",
      kick: "x.....x.....",
      clap: "............ | x.....x.....",
      tambourine: "............ | x..x..x..x..",
    },
    jig: {
      chords: "G | Em | C | D | G | Em | C D | G",
      fiddle: `b5 a5 b5 d6/2 b5 | g5 f#5 g5 b5/2 g5 | e5 d5 e5 g5/2 e5 | d5 f#5 a5 d6/3
        | b5 a5 b5 d6/2 b5 | g5 f#5 g5 b5/2 a5 | c6 b5 a5 f#5 e5 f#5 | g5/5 .`,
      squeeze: "b4/6 | b4/6 | g4/6 | a4/6 | b4/6 | b4/3 g4/3 | c5/3 a4/3 | b4/6",
      guitar: "1 *? *? 5 *? *?",
      bass: "1/3 1/2 5",
      kick: "x.....x.....",
      tambourine: "x.oxo.x.oxo.",
    },
    landfall: {
      ...chorus,
      chords: "G | D/F# | Em | G/D | C | G/B | Am D | G",
      squeeze: `d5 g5 a5 b5/3 | a5/2 b5 a5/2 d5 | e5 g5 a5 b5/3 | b5/2 a5 g5/3
        | c6/2 g5 e5/3 | d6/2 b5 g5/3 | c6/2 a5 f#5/2 a5 | g5/5 .`,
      fiddle: "b4/6 | d5/3 a4/3 | g4/6 | d5/6 | e5/3 g4/3 | b4/6 | e5/3 d5/3 | b4/6",
      bass: "1/3 1/2 1",
      pad: "*",
    },
  },
  order: "verse second chorus again calm squall haul jig landfall shore",
};
