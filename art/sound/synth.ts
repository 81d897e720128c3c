/** Samples a second. High enough for a cymbal, and a third less work and size than a studio's. */
export const rate = 32_000;

/** One channel of samples, in the main between -1 and 1. */
export type Sound = Float32Array<ArrayBuffer>;

export type Stereo = [left: Sound, right: Sound];

/** A sound out of its level at each moment, in seconds. */
export function make(seconds: number, level: (t: number) => number): Sound {
  const sound = new Float32Array(Math.ceil(seconds * rate));
  for (let i = 0; i < sound.length; i++) sound[i] = level(i / rate);
  return sound;
}

/** Adds a sound to another from a moment on. Past the end it is cut, or comes in again at the start. */
export function add(into: Sound, sound: Sound, at = 0, level = 1, round = false): Sound {
  const start = Math.round(at * rate);
  const end = round ? sound.length : Math.min(sound.length, into.length - start);
  let place = ((start % into.length) + into.length) % into.length;
  for (let i = 0; i < end; i++) {
    into[place] += level * sound[i];
    if (++place === into.length) place = 0;
  }
  return into;
}

/** Several sounds after or over one another, each with its start in seconds and its level. */
export function layers(...parts: [sound: Sound, at?: number, level?: number][]): Sound {
  const length = Math.max(...parts.map(([sound, at = 0]) => Math.round(at * rate) + sound.length));
  const whole: Sound = new Float32Array(length);
  for (const [sound, at, level] of parts) add(whole, sound, at, level);
  return whole;
}

// Oscillators: each call gives the next sample at that pitch.

export type Oscillator = (hz: number) => number;

export function sine(): Oscillator {
  let phase = 0;
  return (hz) => {
    phase = (phase + hz / rate) % 1;
    return Math.sin(2 * Math.PI * phase);
  };
}

export function triangle(): Oscillator {
  let phase = 0.75;
  return (hz) => {
    phase = (phase + hz / rate) % 1;
    return 4 * Math.abs(phase - 0.5) - 1;
  };
}

/** Rounds off the step that a wave makes at phase 0, which would ring at false pitches. */
function smooth(phase: number, step: number): number {
  if (phase < step) return -((1 - phase / step) ** 2);
  if (phase > 1 - step) return ((phase - 1) / step + 1) ** 2;
  return 0;
}

export function saw(start = 0): Oscillator {
  let phase = start;
  return (hz) => {
    const step = hz / rate;
    phase = (phase + step) % 1;
    return 2 * phase - 1 - smooth(phase, step);
  };
}

/** A square wave when half of it is up. */
export function pulse(up = 0.5): Oscillator {
  let phase = 0;
  return (hz) => {
    const step = hz / rate;
    phase = (phase + step) % 1;
    const fall = (phase + 1 - up) % 1;
    return (phase < up ? 1 : -1) + smooth(phase, step) - smooth(fall, step) + 1 - 2 * up;
  };
}

/** Chance that comes out the same in every build. */
export function noise(seed = 1): () => number {
  let state = Math.imul(seed, 0x9e3779b9) | 1;
  return () => {
    state ^= state << 13;
    state ^= state >>> 17;
    state ^= state << 5;
    return state / 0x80000000;
  };
}

// Envelopes: a level at a moment.

/** Falls away to a thousandth in that time. */
export const decay = (t: number, seconds: number) => Math.exp((-6.9 * t) / seconds);

/** Rises, holds, and falls again from that moment on. */
export function held(t: number, seconds: number, attack: number, release: number): number {
  const rise = t < attack ? t / attack : 1;
  return t < seconds ? rise : Math.max(0, 1 - (t - seconds) / release) ** 2 * rise;
}

/** From one pitch to another in that time, evenly for the ear. */
export const glide = (t: number, seconds: number, from: number, to: number) =>
  from * (to / from) ** Math.min(1, t / seconds);

// Filters and rooms.

export type Filter = (sample: number, hz: number) => number;

/** Lets low, middle or high pitches through; a high `q` rings at the border. */
export function filter(kind: "low" | "band" | "high", q = 0.7): Filter {
  let [first, second, border, g] = [0, 0, 0, 0];
  return (sample, hz) => {
    if (hz !== border) {
      border = hz;
      g = Math.tan(Math.PI * Math.min(hz / rate, 0.49));
    }
    const high = (sample - (1 / q + g) * first - second) / (1 + g / q + g * g);
    const band = g * high + first;
    const low = g * band + second;
    first = g * high + band;
    second = g * band + low;
    return kind === "low" ? low : kind === "band" ? band / q : high;
  };
}

/** What comes back from a far wall, darker each time. */
export function echo(sound: Sound, seconds: number, feedback: number): Sound {
  const delay = Math.round(seconds * rate);
  const wall = filter("low");
  const echoes: Sound = new Float32Array(sound.length);
  for (let i = delay; i < sound.length; i++) {
    echoes[i] = wall(sound[i - delay] + feedback * echoes[i - delay], 2600);
  }
  return echoes;
}

/** What each ear makes of the walls of a room: half of them answer both alike, which leaves the middle open. */
const walls = [
  [1, -1, 1, -1, 1, -1],
  [1, -1, -1, 1, 1, 1],
];

/** The sound of a room at one ear, without what made it. `seconds` is how long it rings. */
export function room(sound: Sound, seconds: number, ear = 0): Sound {
  const rings: Sound = new Float32Array(sound.length);
  for (const [i, size] of [0.0297, 0.0371, 0.0411, 0.0437, 0.0503, 0.0561].entries()) {
    const line = new Float32Array(Math.round(size * rate));
    const feedback = 0.001 ** (size / seconds);
    let [place, dull] = [0, 0];
    for (let n = 0; n < sound.length; n++) {
      const out = line[place];
      dull += 0.6 * (out - dull);
      line[place] = sound[n] + feedback * dull;
      if (++place === line.length) place = 0;
      rings[n] += (walls[ear][i] * out) / 6;
    }
  }
  for (const size of [0.005, 0.0017]) {
    const line = new Float32Array(Math.round(size * rate));
    let place = 0;
    for (let n = 0; n < sound.length; n++) {
      const old = line[place];
      line[place] = rings[n] + 0.5 * old;
      rings[n] = old - 0.5 * line[place];
      if (++place === line.length) place = 0;
    }
  }
  return rings;
}

/** Lets an effect ring on past the end of a loop into its start. */
export function around(loop: Sound, effect: (sound: Sound) => Sound): Sound {
  const twice: Sound = new Float32Array(2 * loop.length);
  twice.set(loop);
  twice.set(loop, loop.length);
  return effect(twice).slice(loop.length);
}

/** Appends silence for an effect to ring in. */
export function longer(sound: Sound, seconds: number): Sound {
  const whole: Sound = new Float32Array(sound.length + Math.round(seconds * rate));
  whole.set(sound);
  return whole;
}
