import {
  bell,
  choir,
  highTom,
  kick,
  organ,
  pad,
  rim,
  strings,
  swell,
  synthBass,
  taiko,
} from "../instruments";
import type { Song } from "../song";

/** Music in the evil land: the main tune distorted, sung by a choir over a fast heartbeat. */

const dread = {
  bass: "1 1? 1? 1 1? 1? 2? 1?",
  kick: "x..x......x..x..",
  rim: "........x.......|........x...o.o.",
};

export const nightmaremusic: Song = {
  tempo: 98,
  beats: 4,
  steps: 8,
  echo: 0.75,
  room: 3,
  band: {
    choir: { play: choir, level: 0.8, echo: 0.15, room: 0.45 },
    violins: { play: strings(0.04, 2200), level: 0.34, low: "e4", room: 0.4, side: -0.6 },
    organ: { play: organ, level: 0.3, low: "e3", room: 0.4, side: 0.5 },
    pad: { play: pad, level: 0.34, low: "b2", room: 0.4 },
    bell: { play: bell, level: 0.36, room: 0.5, side: 0.75 },
    bass: { play: synthBass, level: 0.34, low: "b1" },
    kick: { play: kick, level: 0.5 },
    taiko: { play: taiko, level: 0.4, room: 0.4 },
    tom: { play: highTom, level: 0.26, room: 0.4, side: 0.6 },
    rim: { play: rim, level: 0.45, echo: 0.4, room: 0.4, side: -0.75 },
    swell: { play: swell, level: 0.2, room: 0.3 },
  },
  sections: {
    toll: {
      chords: "Em | Em | F | F",
      bass: dread.bass,
      kick: "x..x............",
      bell: "e4 | . | f4 | .",
      pad: "*",
    },
    song: {
      ...dread,
      chords: "Em | Em | F | F | Em | C | F | B7",
      choir: `b4 e5 f5 g5/5 | f5 e5 d#5 e5/5 | c5 f5 g5 a5/5 | g5 f5 e5 f5/5
        | b4 e5 f#5 g5/3 b5/2 | c6/3 b5 g5/2 e5/2 | a5/3 g5 f5/2 c5/2 | d#5/4 f#5/2 a5/2`,
      pad: "*",
      taiko: "x... | .... | x... | ..xx",
    },
    shadows: {
      ...dread,
      chords: "Am | Em | F#dim | B7 | Am | C | Bb | B7",
      choir: `c5/4 e5/4 | b4/4 g4/4 | c5/4 a4/4 | b4/4 d#5/4 | e5/4 a5/4 | g5/4 e5/4 | f5/4 d5/4 | d#5/3 e5 f#5/4`,
      violins: "8 5? 3? 5? 8 5? 3? 5?",
      organ: "*/8",
      tom: "................ | ............x.xx",
    },
    maze: {
      chords: "Em | Cm | Em | Cm | Ebm | Bm | F | B7",
      organ: "1 3 5 8 5 3 5 3 | 1 3 5 10 8 5 3 5",
      bass: "1/8",
      bell: "b4 | . | . | . | bb4 | . | . | .",
      violins: `g5/8 | g5/4 eb5/4 | e5/8 | eb5/4 c5/4 | bb4/4 gb5/4 | f#5/4 d5/4 | c5/4 a5/4 | a5/4 d#5/4`,
      kick: "x..x............",
      swell: ". | . | . | . | . | . | . | x",
    },
    return: {
      ...dread,
      chords: "Em | Em | F | F | Em | C | F B7 | Em",
      choir: `b4 e5 f5 g5/5 | f5 e5 d#5 e5/5 | c5 f5 g5 a5/5 | g5 f5 e5 f5/5
        | b4 e5 f#5 g5/3 b5/2 | c6/3 b5 g5/2 e5/2 | a5/2 f5/2 d#5/2 f#5/2 | e5/7 .`,
      violins: "8 5? 3? 5? 8 5? 3? 5?",
      pad: "*",
      taiko: "x... | .... | x... | ..xx",
      tom: "................ | ............x.xx",
    },
  },
  order: "song shadows maze return toll",
};
