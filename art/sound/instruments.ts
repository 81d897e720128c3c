import {
  decay,
  filter,
  glide,
  held,
  layers,
  make,
  noise,
  pulse,
  rate,
  type Sound,
  saw,
  sine,
  triangle,
} from "./synth";

/** Plays a note of the given pitch and length. The note may ring for longer. Drums ignore both parameters. */
export type Instrument = (hz: number, seconds: number) => Sound;

/** Vibrato: a factor that makes the pitch waver. It begins 0.18 seconds after the start of the note. */
const vibrato = (t: number, depth: number, speed = 5.3) =>
  1 + depth * Math.min(1, Math.max(0, t - 0.18) * 4) * Math.sin(2 * Math.PI * speed * t);

/** A plucked string: a short burst of noise that repeats in a loop, as long as one vibration of the string. */
export const string =
  (bright: number, ring: number, damp = 0.25): Instrument =>
  (hz, seconds) => {
    const soft = 0.5 - bright * 0.45;
    const loop = rate / hz - soft;
    const size = Math.floor(loop - 0.1);
    const rest = loop - size;
    const [random, pick] = [noise(Math.round(hz)), filter("low")];
    const pluck = Float32Array.from({ length: size }, () => pick(random(), 900 + bright * 7000 + hz));
    const middle = pluck.reduce((sum, value) => sum + value, 0) / size;
    const line = pluck.map((value) => value - middle);
    const feedback = 0.001 ** (1 / hz / (ring * Math.min(1.4, (330 / hz) ** 0.5)));
    const tune = (1 - rest) / (1 + rest);
    let [place, last, passed, before] = [0, 0, 0, 0];
    return make(Math.min(seconds + damp, ring * 1.2), (t) => {
      const out = line[place];
      const dull = (1 - soft) * out + soft * last;
      last = out;
      const tuned = tune * dull + before - tune * passed;
      before = dull;
      passed = tuned;
      line[place] = feedback * tuned;
      if (++place === size) place = 0;
      return out * held(t, seconds, 0.001, damp) * 1.6;
    });
  };

export const lute = string(0.55, 2.2, 0.5);
export const harp = string(0.3, 3, 1.2);
export const guitar = string(0.7, 1.6, 0.12);

/** The string of a double bass, with some higher tones added, so that small speakers can play it. */
export const doubleBass: Instrument = (hz, seconds) => {
  const [body, over] = [triangle(), sine()];
  return layers(
    [string(0.15, 2.4, 0.1)(hz, seconds), 0, 0.6],
    [
      make(seconds + 0.12, (t) => {
        const tone = body(hz) + 0.5 * over(2 * hz) * decay(t, 0.8);
        return Math.tanh(1.4 * tone) * decay(t, 2.5) * held(t, seconds, 0.008, 0.1);
      }),
      0,
      0.55,
    ],
  );
};

export const synthBass: Instrument = (hz, seconds) => {
  const [low, high, cut] = [pulse(0.5), saw(0.3), filter("low", 1.3)];
  return make(seconds + 0.05, (t) => {
    const tone = 0.6 * low(hz) + 0.5 * high(hz * 1.004);
    return cut(tone, 260 + 1500 * decay(t, 0.35) + hz) * held(t, seconds, 0.004, 0.05) * 0.8;
  });
};

export const flute: Instrument = (hz, seconds) => {
  const tones = [sine(), sine(), sine(), sine()];
  const [breath, lips] = [noise(7), filter("band", 2)];
  return make(seconds + 0.12, (t) => {
    const pitch = hz * vibrato(t, 0.006) * (1 - 0.02 * decay(t, 0.09));
    const [first, second, third, fourth] = tones.map((tone, i) => tone(pitch * (i + 1)));
    const air = lips(breath(), hz * 2) * (0.05 + 0.3 * decay(t, 0.12));
    const tone = first + 0.3 * second + 0.16 * third + 0.05 * fourth;
    return (tone + air) * held(t, seconds - 0.02, 0.045, 0.12) * (1 + 4 * (vibrato(t, 0.02) - 1)) * 0.62;
  });
};

/** A small clay flute. It sounds rounder and darker than `flute`. */
export const ocarina: Instrument = (hz, seconds) => {
  const [low, third, breath, lips] = [sine(), sine(), noise(5), filter("band", 1.5)];
  return make(seconds + 0.25, (t) => {
    const pitch = hz * vibrato(t, 0.008, 4.6) * (1 - 0.03 * decay(t, 0.12));
    const air = lips(breath(), hz * 1.5) * (0.05 + 0.2 * decay(t, 0.15));
    return (low(pitch) + 0.09 * third(3 * pitch) + air) * held(t, seconds, 0.07, 0.25) * 0.8;
  });
};

/** The sound of an old game console. */
export const chip =
  (up: number, bright = 7): Instrument =>
  (hz, seconds) => {
    const [wave, cut] = [pulse(up), filter("low")];
    return make(seconds + 0.06, (t) => {
      const tone = cut(wave(hz * vibrato(t, 0.007, 6)), hz * (2 + bright * decay(t, 1.2)));
      return tone * held(t, seconds, 0.004, 0.06) * (0.6 + 0.4 * decay(t, 0.5)) * 0.55;
    });
  };

/** An accordion: reeds that are slightly out of tune with each other. */
export const accordion: Instrument = (hz, seconds) => {
  const [one, other, deep, cut] = [saw(), saw(0.4), pulse(0.3), filter("low")];
  return make(seconds + 0.07, (t) => {
    const reeds = one(hz * 0.9978) + other(hz * 1.0032) + 0.5 * deep(hz);
    return cut(reeds, 1500 + hz * 1.5) * held(t, seconds, 0.03, 0.07) * 0.36;
  });
};

/** A group of bowed strings. With a long `attack` they fade in slowly and stay in the background. */
export const strings =
  (attack: number, bright: number): Instrument =>
  (hz, seconds) => {
    const desk = [saw(), saw(0.3), saw(0.7)];
    const [cut, body] = [filter("low"), filter("high")];
    return make(seconds + attack * 1.5 + 0.1, (t) => {
      const pitch = hz * vibrato(t, 0.004, 5.6);
      const tone = desk[0](pitch * 0.9965) + desk[1](pitch) + desk[2](pitch * 1.004);
      const heard = body(cut(tone, bright + hz), hz * 0.7);
      return heard * held(t, seconds, attack, attack * 1.5 + 0.1) * 0.3;
    });
  };

export const fiddle = strings(0.05, 2600);
export const pad = strings(0.35, 900);

/** A horn. Its tone gets brighter just after the start, as with all brass instruments. */
export const horn: Instrument = (hz, seconds) => {
  const [one, other, cut] = [saw(), saw(0.5), filter("low", 0.9)];
  return make(seconds + 0.14, (t) => {
    const pitch = hz * vibrato(t, 0.003) * (1 - 0.015 * decay(t, 0.1));
    const open = hz * (1.3 + 3.2 * Math.min(1, t / 0.12) * (0.55 + 0.45 * decay(t, 1.5)));
    return cut(one(pitch) + other(pitch * 1.003), open) * held(t, seconds, 0.035, 0.14) * 0.42;
  });
};

/** A choir that sings one vowel. */
export const choir: Instrument = (hz, seconds) => {
  const voices = [saw(), saw(0.3), saw(0.6)];
  const mouth = [filter("band", 6), filter("band", 7), filter("band", 8)];
  return make(seconds + 0.6, (t) => {
    const sung = voices.reduce(
      (sum, voice, i) => sum + voice(hz * vibrato(t + i * 0.07, 0.007, 4.7 + i * 0.3)),
      0,
    );
    const vowel = mouth[0](sung, 640) + 0.6 * mouth[1](sung, 1080) + 0.25 * mouth[2](sung, 2500);
    return (vowel + 0.12 * sung) * held(t, seconds, 0.16, 0.6) * 0.5;
  });
};

export const organ: Instrument = (hz, seconds) => {
  const pipes = [0.5, 1, 1.5, 2, 3, 4, 6].map((times) => ({ times, pipe: sine() }));
  const levels = [0.5, 1, 0.3, 0.7, 0.35, 0.3, 0.12];
  return make(seconds + 0.12, (t) => {
    const chord = pipes.reduce((sum, { times, pipe }, i) => sum + levels[i] * pipe(hz * times), 0);
    return chord * held(t, seconds, 0.02, 0.12) * (1 + 0.08 * Math.sin(38 * t)) * 0.3;
  });
};

/**
 * Struck metal or wood. It produces several tones at once, each with its own pitch (a multiple of the note's),
 * loudness and length.
 */
const struck =
  (partials: [times: number, level: number, ring: number][], click = 0): Instrument =>
  (hz, seconds) => {
    const bars = partials.filter(([times]) => hz * times < rate / 2.2).map((row) => ({ row, tone: sine() }));
    const stick = noise(3);
    const length = Math.max(...partials.map(([, , ring]) => ring));
    return make(Math.min(length, seconds + 2.5), (t) => {
      let sum = click * stick() * decay(t, 0.012);
      for (const { row, tone } of bars) sum += row[1] * tone(hz * row[0]) * decay(t, row[2]);
      return sum * Math.min(1, t / 0.001);
    });
  };

export const marimba = struck(
  [
    [1, 0.9, 1],
    [4, 0.25, 0.3],
    [9.2, 0.1, 0.08],
  ],
  0.15,
);
export const vibes = struck(
  [
    [1, 0.7, 3.2],
    [4, 0.22, 1],
    [10, 0.06, 0.2],
  ],
  0.04,
);
export const musicBox = struck(
  [
    [1, 0.6, 2.4],
    [2, 0.12, 1.6],
    [5.4, 0.16, 0.5],
    [8.9, 0.07, 0.2],
  ],
  0.08,
);
export const bell = struck([
  [0.5, 0.25, 4.5],
  [1, 0.5, 4],
  [1.19, 0.25, 3],
  [2, 0.3, 2.2],
  [2.74, 0.18, 1.4],
  [4.1, 0.1, 0.7],
]);
export const glass = struck([
  [1, 0.6, 2.6],
  [2.76, 0.2, 1],
  [5.4, 0.1, 0.4],
]);

/** A small metal disc, such as a coin. Its tones don't form a chord. */
export const clink = struck(
  [
    [1, 0.4, 0.3],
    [1.73, 0.45, 0.4],
    [2.32, 0.25, 0.22],
    [3.87, 0.2, 0.12],
  ],
  0.25,
);

/** An electric piano: a soft tone and the short ring of the metal rod that is struck. */
export const keys: Instrument = (hz, seconds) => {
  const [tone, wobble, tine] = [sine(), sine(), sine()];
  let phase = 0;
  return make(seconds + 0.15, (t) => {
    phase = (phase + hz / rate) % 1;
    const bend = 0.16 * wobble(hz) * decay(t, 1.2);
    const soft = Math.sin(2 * Math.PI * (phase + bend)) + 0.2 * tone(2 * hz);
    return (
      (soft + 0.12 * tine(hz * 7) * decay(t, 0.25)) * decay(t, 3.5) * held(t, seconds, 0.003, 0.15) * 0.6
    );
  });
};

// Drums and other percussion.

const drum = (from: number, to: number, ring: number, skin: number): Instrument => {
  return () => {
    const [tone, stick, cut] = [sine(), noise(9), filter("low")];
    return make(ring, (t) => {
      const hit = cut(stick(), 3500) * decay(t, 0.025) * skin;
      return Math.tanh(1.5 * tone(to + (from - to) * decay(t, 0.12)) * decay(t, ring)) * 0.85 + hit;
    });
  };
};

export const kick = drum(190, 52, 0.35, 0.6);
export const softKick = drum(130, 58, 0.3, 0.2);
export const tom = drum(190, 105, 0.45, 0.5);
export const highTom = drum(260, 160, 0.35, 0.5);
export const taiko = drum(130, 66, 1.1, 0.9);

const hiss =
  (kind: "band" | "high", hz: number, ring: number, attack = 0.001, q = 0.7): Instrument =>
  () => {
    const [sand, cut] = [noise(Math.round(hz)), filter(kind, q)];
    return make(
      ring + attack,
      (t) => cut(sand(), hz) * Math.min(1, t / attack) * decay(Math.max(0, t - attack), ring),
    );
  };

export const hat = hiss("high", 8000, 0.06);
export const openHat = hiss("high", 7000, 0.35);
export const shaker = hiss("band", 6500, 0.09, 0.025);
export const brush = hiss("band", 3800, 0.22, 0.012);
export const cymbal = hiss("high", 5200, 2.4, 0.003);
export const swell = hiss("high", 4500, 0.5, 2.2);
export const surf = hiss("band", 900, 2.6, 1.9, 0.5);

export const snare: Instrument = () =>
  layers([drum(260, 185, 0.14, 0.3)(0, 0), 0, 0.6], [hiss("band", 3200, 0.2)(0, 0), 0, 0.9]);

export const clap: Instrument = () => {
  const hand = hiss("band", 1600, 0.1, 0.001, 1.2)(0, 0);
  return layers([hand, 0, 0.6], [hand, 0.011, 0.6], [hand, 0.024, 1]);
};

const knock = (hz: number, ring: number): Instrument => {
  return () => {
    const [low, high] = [sine(), sine()];
    return make(ring, (t) => (low(hz) + 0.5 * high(hz * 2.6) * decay(t, ring / 3)) * decay(t, ring) * 0.7);
  };
};

export const rim = knock(820, 0.07);

export const tambourine: Instrument = () => {
  const [sand, cut, ring, other] = [noise(21), filter("high"), sine(), sine()];
  return make(0.3, (t) => {
    const jingles = 0.2 * (ring(6900) + other(9100)) * decay(t, 0.25);
    return (cut(sand(), 6000) * decay(t, 0.13) + jingles) * Math.min(1, t / 0.004) * 0.8;
  });
};

/** A drop that falls into still water. */
export const drop: Instrument = () => {
  const tone = sine();
  return make(0.2, (t) => tone(glide(t, 0.09, 700, 1900)) * decay(t, 0.14) * Math.min(1, t / 0.003) * 0.7);
};
