/*
 * Describes a fast piece as data, with most of its sections built in layers. The pattern `run`
 * holds the bass, arpeggio and drums; `charge` and `victory` add chords and a tune to it, and the
 * sections spread one of these and then change what differs. The later key wins in a spread, so
 * the changes must stay below it. An edit to `run` therefore reaches every section except `storm`,
 * which shares just the arpeggio, and `gate`, which picks three of its parts.
 */
import {
  chip,
  cymbal,
  fiddle,
  hat,
  horn,
  kick,
  openHat,
  snare,
  strings,
  synthBass,
  tom,
} from "../instruments";
import { fill, type Song } from "../song";

/** Music near the end of a game: the main tune, very fast, with the sound of an old game console. */

const run = {
  bass: "1 1 8 1 1 8 1 8",
  arp: "1? 3? 5? 8? 5? 3? 5? 8? 1? 3? 5? 8? 5? 3? 5? 8?",
  kick: "x.....x.x.x.....",
  snare: fill("....X.......X...", "....X..xX.xxX.XX"),
  hat: "x.o.x.o.x.o.x.o.",
};

/**
 * The first half of a pair. It stops on A7, which pulls towards the Dm that opens `close`. That
 * section keeps the first six bars of these chords and this tune, but its last two bars are C A
 * and Dm, so the tune comes to rest on a long d5. A change to the tune here must be repeated
 * there.
 */
const charge = {
  ...run,
  chords: "Dm | Bb | C | A | Dm | Bb | C | A7",
  lead: `a4 d5 e5 f5/3 e5 d5 | f5/3 d5 bb4/2 d5 f5 | g5/3 e5 c5/2 e5 g5 | a5/4 e5/2 c#5/2
    | a4 d5 e5 f5/3 a5 f5 | bb5/3 a5 f5/2 d5/2 | g5/2 a5 g5 e5/2 c5/2 | e5/3 c#5 a4/4`,
};

/**
 * Moves to F major over the same accompaniment. This is possible because `run` has numbers and
 * drum hits instead of note names, so it isn't tied to one key. `triumph` goes on to D major by
 * replacing the chords, lead and horn.
 */
const victory = {
  ...run,
  chords: "F | C/E | Dm | Bb | F | C/E | Gm | A",
  lead: `c5 f5 g5 a5/3 g5 f5 | g5/3 e5 c5/4 | d5 f5 g5 a5/3 c6 a5 | bb5/3 a5 f5/4
    | c5 f5 g5 a5/3 c6 d6 | c6/3 g5 e5/4 | d6/2 bb5 g5 d5/2 g5 bb5 | a5/4 c#6/2 e6/2`,
  horn: "a4/8 | g4/8 | f4/4 a4/4 | bb4/8 | a4/8 | g4/4 c5/4 | bb4/8 | a4/4 c#5/4",
  bed: "*",
};

/**
 * Parts written as numbers or `*` have a `low` in `band`; those with note names don't. In `chase`
 * the bass text is two bars plus six repeats, which makes eight, one for each chord. Its lengths 3
 * + 3 + 2 start notes on steps 0, 3 and 6. The kick has 16 characters for 8 steps, so its hits at
 * 0, 6 and 12 fall on the same steps. In `climb` the horn carries the tune, and the lead mostly
 * waits four steps before it answers.
 */
export const fastmusic: Song = {
  tempo: 166,
  beats: 4,
  steps: 8,
  echo: 0.75,
  room: 1.2,
  band: {
    lead: { play: chip(0.25), level: 0.6, echo: 0.2, room: 0.15 },
    arp: { play: chip(0.5, 3), level: 0.34, low: "f4", echo: 0.1, side: -0.5 },
    fiddle: { play: fiddle, level: 0.6, room: 0.3, side: 0.4 },
    horn: { play: horn, level: 0.42, room: 0.35, side: 0.5 },
    bed: { play: strings(0.06, 1300), level: 0.4, low: "a3", room: 0.3 },
    bass: { play: synthBass, level: 0.34, low: "c2" },
    kick: { play: kick, level: 0.5 },
    snare: { play: snare, level: 0.45, room: 0.2 },
    tom: { play: tom, level: 0.4, room: 0.2, side: 0.45 },
    hat: { play: hat, level: 0.4, side: 0.45 },
    open: { play: openHat, level: 0.26, side: 0.45 },
    cymbal: { play: cymbal, level: 0.2, room: 0.2 },
  },
  sections: {
    gate: {
      chords: "Dm | Dm | Bb | A",
      bass: run.bass,
      arp: run.arp,
      kick: "x...x...x...x...",
      hat: run.hat,
      tom: "................ | ................ | ................ | ..x.x.x.xxxxxxxx",
    },
    charge: { ...charge, cymbal: "x... | .... | .... | .... | .... | .... | .... | ...." },
    close: {
      ...charge,
      chords: "Dm | Bb | C | A | Dm | Bb | C A | Dm",
      lead: `a4 d5 e5 f5/3 e5 d5 | f5/3 d5 bb4/2 d5 f5 | g5/3 e5 c5/2 e5 g5 | a5/4 e5/2 c#5/2
        | a4 d5 e5 f5/3 a5 f5 | bb5/3 a5 f5/2 d5/2 | g5/2 e5/2 c#5/2 e5/2 | d5/7 .`,
      fiddle: "f4/8 | f4/8 | e4/8 | e4/8 | a4/8 | bb4/8 | c5/4 a4/4 | a4/8",
      open: "......x.......x.",
    },
    victory: {
      ...victory,
      cymbal: "x... | .... | .... | .... | .... | .... | .... | ....",
      open: "......x.......x.",
    },
    storm: {
      chords: "Gm | Dm | A | Dm | Gm | Dm | E7 | A7",
      fiddle: `bb5/4 g5/4 | a5/4 f5/4 | e5/4 c#5/4 | d5/6 e5 f5
        | g5/4 bb5/4 | a5/4 d6/4 | b5/4 g#5/4 | a5/2 g5/2 e5/2 c#5/2`,
      horn: "d4/8 | d4/8 | c#4/8 | d4/8 | d4/8 | f4/8 | e4/8 | e4/8",
      arp: run.arp,
      bed: "*",
      bass: "1/8 | 1/8 | 1/8 | 1/8 | 1 1 8 1 1 8 1 8",
      kick: "x.......x....... | x.......x....... | x.......x....... | x.......x....... | x...x...x...x...",
      snare:
        "........X....... | ........X....... | ........X....... | ........X....... | ....X.......X... | ....X.......X... | ....X.......X... | x.x.x.x.xxxxXXXX",
      cymbal: "x... | .... | .... | .... | x... | .... | .... | ....",
    },
    chase: {
      ...run,
      chords: "Dm | C | Bb | A | Gm | Dm/F | Edim | A7",
      lead: `f5/3 a5/3 g5 f5 | e5/3 g5/3 f5 e5 | d5/3 f5/3 e5 d5 | c#5/3 e5/3 a5/2
        | bb5/3 g5/3 a5 bb5 | a5/3 f5/3 g5 a5 | g5/3 e5/3 f5 g5 | a5/4 e5/2 c#5/2`,
      bass: `8/3 8/3 8/2 | 8/3 8/3 8/2${" | 1/3 1/3 1/2".repeat(6)}`,
      kick: "x.....x.....x...",
      cymbal: "x... | .... | .... | .... | x... | .... | .... | ....",
    },
    // A faster variation of the section `vale` in `gamemusic.ts`.
    climb: {
      ...run,
      chords: "Gm | C | F | Bb | Gm | E7/G# | A | A7",
      horn: `d4/2 g4/2 bb4/4 | c5/3 bb4 g4/4 | c4/2 f4/2 a4/4 | bb4/3 a4 f4/4
        | d5/3 c5 bb4/4 | b4/3 d5 e5/4 | c#5/4 e5/4 | e5/6 ./2`,
      lead: ". | ./4 e5 g5 c6/2 | . | ./4 d5 f5 bb5/2 | . | ./4 g#5 b5 d6/2 | ./4 e5 a5 c#6/2 | e6/2 d6 c#6 b5 a5 g5 e5",
      bed: "*",
    },
    triumph: {
      ...victory,
      chords: "D | A/C# | Bm | G | D/F# | G | Bb C | D",
      lead: `a4 d5 e5 f#5/3 e5 d5 | e5/3 c#5 a4/4 | b4 d5 e5 f#5/3 a5 f#5 | g5/2 f#5 e5 d5/4
        | a4 d5 e5 f#5/3 a5 b5 | d6/3 b5 a5/2 g5/2 | f5/2 bb5 d6 c6/2 e6/2 | d6/6 ./2`,
      horn: "f#4/6 a4/2 | a4/8 | f#4/6 d4/2 | g4/4 b4/4 | a4/8 | b4/8 | d5/4 c5/4 | a4/8",
      cymbal: "x... | .... | .... | .... | x... | .... | .... | x...",
      open: "......x.......x.",
    },
  },
  order: "charge close victory storm chase climb triumph gate",
};
