/** Samples per second. This is enough for a cymbal, and a third fewer than the usual 48,000. */
export const rate = 32_000;

/** One channel: its samples, which are mostly between -1 and 1. */
export type Sound = Float32Array<ArrayBuffer>;

export type Stereo = [left: Sound, right: Sound];

/** Creates a sound from a function that returns the sample at each moment, in seconds. */
export function make(seconds: number, level: (t: number) => number): Sound {
  const sound = new Float32Array(Math.ceil(seconds * rate));
  for (let i = 0; i < sound.length; i++) sound[i] = level(i / rate);
  return sound;
}

/**
 * Adds a sound to another, starting at `at` seconds. What goes past the end is cut off or, if `round` is true,
 * continues at the start.
 */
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

/** Mixes several sounds, each with its start in seconds and its level. */
export function layers(...parts: [sound: Sound, at?: number, level?: number][]): Sound {
  const length = Math.max(...parts.map(([sound, at = 0]) => Math.round(at * rate) + sound.length));
  const whole: Sound = new Float32Array(length);
  for (const [sound, at, level] of parts) add(whole, sound, at, level);
  return whole;
}

// Oscillators: each call returns the next sample of a tone with the given pitch.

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

/** Softens the jump that a wave makes at phase 0. Without this, the tone would contain wrong pitches. */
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

/** A rectangular wave. `up` is the part of each period in which it is high; 0.5 gives a square wave. */
export function pulse(up = 0.5): Oscillator {
  let phase = 0;
  return (hz) => {
    const step = hz / rate;
    phase = (phase + step) % 1;
    const fall = (phase + 1 - up) % 1;
    return (phase < up ? 1 : -1) + smooth(phase, step) - smooth(fall, step) + 1 - 2 * up;
  };
}

/** Returns a function that produces white noise from -1 to 1. The noise is the same in every build. */
export function noise(seed = 1): () => number {
  let state = Math.imul(seed, 0x9e3779b9) | 1;
  return () => {
    state ^= state << 13;
    state ^= state >>> 17;
    state ^= state << 5;
    return state / 0x80000000;
  };
}

// Envelopes: functions that return how loud a sound is at the moment `t`.

/** Falls from 1 to a thousandth within `seconds`. */
export const decay = (t: number, seconds: number) => Math.exp((-6.9 * t) / seconds);

/** Rises for `attack` seconds, stays at 1, and falls from `seconds` on for `release` seconds. */
export function held(t: number, seconds: number, attack: number, release: number): number {
  const rise = t < attack ? t / attack : 1;
  return t < seconds ? rise : Math.max(0, 1 - (t - seconds) / release) ** 2 * rise;
}

/** Glides from one pitch to another within `seconds`, at a speed that sounds even. */
export const glide = (t: number, seconds: number, from: number, to: number) =>
  from * (to / from) ** Math.min(1, t / seconds);

// Filters, echo and reverb.

export type Filter = (sample: number, hz: number) => number;

/**
 * Creates a filter that lets low, middle or high pitches through. A high `q` makes it ring at its cut-off frequency.
 */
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

/** Returns only the echoes of a sound, which get darker each time. */
export function echo(sound: Sound, seconds: number, feedback: number): Sound {
  const delay = Math.round(seconds * rate);
  const wall = filter("low");
  const echoes: Sound = new Float32Array(sound.length);
  for (let i = delay; i < sound.length; i++) {
    echoes[i] = wall(sound[i - delay] + feedback * echoes[i - delay], 2600);
  }
  return echoes;
}

/**
 * The signs (1 or -1) of the six reflections in `room`, for the left and the right ear. Three of them differ, which
 * makes the room sound wide.
 */
const walls = [
  [1, -1, 1, -1, 1, -1],
  [1, -1, -1, 1, 1, 1],
];

/** Returns only the reverb of a sound, as heard by one ear. The reverb lasts for `seconds`. */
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

/** Applies an effect to a loop. Sound that continues past the end of the loop is heard at its start. */
export function throughLoop(loop: Sound, effect: (sound: Sound) => Sound): Sound {
  const twice: Sound = new Float32Array(2 * loop.length);
  twice.set(loop);
  twice.set(loop, loop.length);
  return effect(twice).slice(loop.length);
}

/** Appends silence, so that the effect applied next has time to fade. */
export function longer(sound: Sound, seconds: number): Sound {
  const whole: Sound = new Float32Array(sound.length + Math.round(seconds * rate));
  whole.set(sound);
  return whole;
}
