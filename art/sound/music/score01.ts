import {
  bell,
  choir,
  cymbal,
  doubleBass,
  flute,
  harp,
  horn,
  musicBox,
  pad,
  snare,
  strings,
  swell,
  taiko,
} from "../instruments";
import type { Song } from "../song";

/** Music of the intro film: a music box at home, a choir for the shadow, and the main tune on the road. */
export const score01: Song = {
  tempo: 100,
  beats: 4,
  steps: 8,
  echo: 0.75,
  room: 2.4,
  end: 0.8,
  band: {
    box: { play: musicBox, level: 0.54, echo: 0.2, room: 0.4, side: 0.2 },
    flute: { play: flute, level: 0.36, echo: 0.15, room: 0.35, side: -0.2 },
    violins: { play: strings(0.08, 2300), level: 0.5, room: 0.4, side: -0.45 },
    horn: { play: horn, level: 0.46, room: 0.4, side: 0.5 },
    choir: { play: choir, level: 0.56, room: 0.45 },
    harp: { play: harp, level: 0.56, low: "d3", room: 0.25, side: 0.5 },
    pad: { play: pad, level: 0.46, low: "f#3", room: 0.4 },
    bass: { play: doubleBass, level: 0.62, low: "g1" },
    bell: { play: bell, level: 0.34, room: 0.5, side: -0.6 },
    taiko: { play: taiko, level: 0.46, room: 0.3, side: -0.2 },
    snare: { play: snare, level: 0.3, room: 0.3, side: 0.2 },
    cymbal: { play: cymbal, level: 0.16, room: 0.3 },
    swell: { play: swell, level: 0.16, room: 0.3 },
  },
  sections: {
    home: {
      chords: "D | A/C# | G/B | A",
      box: "a4 d5 e5 f#5/3 e5 d5 | e5/3 c#5 a4/4 | b4 d5 e5 g5/3 f#5 d5 | e5/6 ./2",
      harp: "1/2 5/2 8/2 5/2",
      pad: ". | . | * | *",
    },
    shadow: {
      chords: "Dm | Bb | A",
      choir: "a4/4 bb4/4 | d5/4 f5/4 | e5/4 c#5/4",
      pad: "*",
      bass: "1/8",
      bell: "d4 | . | .",
      taiko: "x.......x..x.... | x.......x..x.... | x..x..x.x.x.xxXX",
      swell: ". | x | .",
    },
    road: {
      chords: "D | A/C# | Bm | G | Em A | D",
      flute: "a4 d5 e5 f#5/3 e5 d5 | e5/3 c#5 a4/4 | b4 d5 e5 f#5/3 a5 f#5 | b5/3 a5 g5/2 d5/2 | . | .",
      violins:
        "a4 d5 e5 f#5/3 e5 d5 | e5/3 c#5 a4/4 | b4 d5 e5 f#5/3 a5 f#5 | b5/3 a5 g5/2 b5/2 | g5/2 f#5 e5 a5/2 c#6 e6 | d6/8",
      horn: "f#4/6 a4/2 | a4/8 | f#4/8 | g4/4 b4/4 | b4/4 c#5/4 | d5/8",
      harp: "1 5 8 10 12 10 8 5 | 1 5 8 10 12 10 8 5 | 1 5 8 10 12 10 8 5 | 1 5 8 10 12 10 8 5 | 1 5 8 10 1 5 8 10 | 1 5 8 10 12 15/3",
      pad: "*",
      bass: "1/3 1 5/2 8 5 | 1/3 1 5/2 8 5 | 1/3 1 5/2 8 5 | 1/3 1 5/2 8 5 | 1/4 1/4 | 1/8",
      taiko:
        "X.....x.x....... | x.....x.x....... | x.....x.x....... | x.....x.x...x.x. | x...x...x.x.xxxx | X...............",
      snare:
        "....x.......x.xx | ....x.......x.xx | ....x.......x.xx | ....x.......x.xx | ....x...xxxxxxxx | ................",
      cymbal: "x... | .... | .... | .... | .... | X...",
    },
    // The music box plays the start of the tune once more, and the band finishes it.
    morning: {
      chords: "D",
      box: "a4 d5 e5 f#5 a5/4",
      flute: "./4 f#5?/4",
      violins: "./4 a4+d5+a5?/4",
      horn: "./4 d5?/4",
      harp: "./4 1 5 8 12",
      pad: "*",
      bass: "./4 1/4",
      taiko: "........o.......",
      cymbal: "..o.",
    },
  },
  order: "home shadow road morning",
};
