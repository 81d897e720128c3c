import type { SoundKey } from "../../src/audio/soundMap";
import {
  bell,
  chip,
  choir,
  clink,
  cymbal,
  flute,
  glass,
  harp,
  horn,
  lute,
  marimba,
  musicBox,
  softKick,
  strings,
  taiko,
  tom,
} from "./instruments";
import { hertz, pitch } from "./song";
import {
  decay,
  filter,
  glide,
  held,
  layers,
  longer,
  make,
  noise,
  pulse,
  rate,
  room,
  type Sound,
  saw,
  sine,
  triangle,
} from "./synth";

type Recipe = () => Sound;

const hz = (name: string) => hertz(pitch(name));

/** Plays notes one after another. A new one starts every `gap` seconds. */
function run(notes: string, gap: number, play: (hz: number, seconds: number) => Sound, seconds = gap): Sound {
  return layers(...notes.split(" ").map((name, i): [Sound, number] => [play(hz(name), seconds), i * gap]));
}

/** A hiss whose pitch can change, like air, cloth, water or sand. */
function gust(
  seconds: number,
  colour: (t: number) => number,
  level: (t: number) => number,
  q = 1.2,
  seed = 5,
): Sound {
  const [air, cut] = [noise(seed), filter("band", q)];
  return make(seconds, (t) => cut(air(), colour(t)) * level(t));
}

/** A tone whose pitch can change. */
function sweep(
  seconds: number,
  hz: (t: number) => number,
  level: (t: number) => number,
  wave = sine(),
): Sound {
  return make(seconds, (t) => wave(hz(t)) * level(t));
}

/** Rises smoothly from 0 to 1 and falls back to 0 within `seconds`. */
const hump = (t: number, seconds: number) => (t < seconds ? Math.sin((Math.PI * t) / seconds) ** 2 : 0);

const inRoom = (sound: Sound, seconds: number, level: number): Sound => {
  const whole = longer(sound, seconds * 0.7);
  return layers([whole], [room(whole, seconds), 0, level]);
};

/** A cry: a rough tone through a mouth that opens or closes. */
function cry(seconds: number, hz: (t: number) => number, mouth: (t: number) => number, rough: number): Sound {
  const [voice, breath, first, second] = [saw(), noise(13), filter("band", 3), filter("band", 5)];
  return make(seconds, (t) => {
    const air = voice(hz(t) * (1 + rough * breath())) + rough * 2 * breath();
    return (
      (first(air, mouth(t)) + 0.5 * second(air, mouth(t) * 2.3)) *
      held(t, seconds * 0.45, 0.008, seconds * 0.55)
    );
  });
}

/** A blow on something solid: a crack and a tone that gets deeper. */
const blow = (from: number, to: number, seconds: number, crack: number): Sound =>
  layers(
    [
      sweep(
        seconds,
        (t) => glide(t, seconds * 0.6, from, to),
        (t) => decay(t, seconds),
        triangle(),
      ),
    ],
    [
      gust(
        0.09,
        () => crack,
        (t) => decay(t, 0.07),
        0.9,
      ),
      0,
      1.3,
    ],
  );

/** The sound of a weapon that hits: steel on a shield, together with a heavy blow. */
const strike = (pitch: number, crack: number): Sound =>
  layers(
    [blow(pitch, pitch / 3.5, 0.2, crack)],
    [
      sweep(
        0.16,
        (t) => glide(t, 0.09, pitch * 3.4, pitch * 1.5),
        (t) => decay(t, 0.2),
        saw(),
      ),
      0,
      0.8,
    ],
    [
      gust(
        0.26,
        (t) => glide(t, 0.2, crack * 1.5, crack * 0.4),
        (t) => decay(t, 0.3),
        0.7,
        12,
      ),
      0,
      2.2,
    ],
    [clink(pitch * 7.3, 0).slice(0, 0.24 * rate), 0.004, 0.35],
  );

/** A footstep: the thud of the heel, the noise of the ground, and the scrape of the sole. */
const step = (thud: number, ground: number, scrape: number, seed: number): Sound =>
  layers(
    [
      sweep(
        0.09,
        (t) => glide(t, 0.06, thud, thud * 0.6),
        (t) => Math.min(1, t / 0.003) * decay(t, 0.08),
        triangle(),
      ),
      0,
      0.5,
    ],
    [
      gust(
        0.1,
        () => ground,
        (t) => Math.min(1, t / 0.004) * decay(t, 0.09),
        1.6,
        seed,
      ),
      0,
      1.2,
    ],
    [
      gust(
        0.08,
        () => ground * 3,
        (t) => hump(t, 0.08),
        1,
        seed + 1,
      ),
      0.025,
      scrape,
    ],
  );

const crunch = (seed: number): Sound => {
  const crumbs = noise(seed * 7);
  let grain = 0;
  return gust(
    0.13,
    () => 1500 + 900 * grain,
    (t) => {
      if (crumbs() > 0.985) grain = Math.abs(crumbs()) + 0.4;
      grain *= 0.992;
      return grain * hump(t, 0.13);
    },
    1.1,
    seed,
  );
};

const bubble = (low: number, seconds: number): Sound =>
  sweep(
    seconds,
    (t) => glide(t, seconds, low, low * 2.3),
    (t) => hump(t, seconds) * decay(t, seconds * 2.5),
  );

/** The recipe of each sound effect. */
export const effects: Partial<Record<SoundKey, Recipe>> = {
  // Sounds of the interface, mostly on a marimba. Two rising notes mean forward, two falling notes mean back.
  next: () => run("e5 b5", 0.055, marimba, 0.2),
  next3: () => marimba(hz("g5"), 0.1).slice(0, 0.16 * rate),
  back: () => run("b4 e4", 0.055, marimba, 0.2),
  start: () =>
    inRoom(
      layers(
        [run("a4 d5 e5 f#5", 0.085, horn, 0.1)],
        [horn(hz("a5"), 0.5), 0.34],
        [horn(hz("d5"), 0.5), 0.34, 0.6],
        [run("a5 d6 e6 f#6 a6", 0.085, musicBox, 0.3), 0, 0.3],
        [taiko(0, 0), 0.34, 0.5],
        [cymbal(0, 0).slice(0, rate), 0.34, 0.12],
      ),
      1,
      0.25,
    ),
  dialogue: () =>
    make(
      0.035,
      (() => {
        const voice = pulse(0.3);
        return (t: number) => voice(glide(t, 0.03, 620, 520)) * hump(t, 0.035);
      })(),
    ),

  // Steps and other sounds of the body. One foot sounds deep and dull, the other high and sandy.
  foot1: () => step(270, 700, 0.12, 3),
  foot2: () => step(400, 1150, 0.25, 8),
  swim: () =>
    layers(
      [
        gust(
          0.3,
          (t) => 500 + 1500 * hump(t, 0.4),
          (t) => hump(t, 0.28),
          1.3,
        ),
      ],
      [bubble(380, 0.07), 0.13, 0.35],
      [bubble(520, 0.05), 0.2, 0.25],
    ),
  struggle: () =>
    layers(
      [
        gust(
          0.1,
          (t) => 1300 - 5000 * t,
          (t) => hump(t, 0.1),
          1.6,
          4,
        ),
      ],
      [
        gust(
          0.12,
          (t) => 1700 - 6000 * t,
          (t) => hump(t, 0.12),
          1.6,
          9,
        ),
        0.09,
        1.1,
      ],
      [
        sweep(
          0.14,
          (t) => 170 - 500 * t,
          (t) => decay(t, 0.14),
          triangle(),
        ),
        0.12,
        0.9,
      ],
    ),
  // The hero refuses: a deep and a high voice go back and forth between two notes, and the equipment rattles.
  shake: () => {
    const no = (hz: number) =>
      sweep(
        0.055,
        () => hz,
        (t) => hump(t, 0.055),
        pulse(0.35),
      );
    const rattle = gust(
      0.04,
      () => 2900,
      (t) => decay(t, 0.035),
      2,
    );
    return layers(
      ...[210, 175, 210, 175].flatMap((hz, i): [Sound, number, number][] => [
        [no(hz), i * 0.06, 0.5],
        [no(4 * hz), i * 0.06, 0.6],
        [rattle, i * 0.06 + 0.012, 0.9],
      ]),
    );
  },
  snore: () => {
    const [flap, throat, breath] = [pulse(0.2), filter("band", 2.2), noise(11)];
    const drawn = make(0.75, (t) => {
      const air = 0.8 * flap(34 + 9 * hump(t, 0.75)) + 0.7 * breath();
      return throat(air, 330 + 260 * t) * hump(t, 0.75);
    });
    const whistle = sweep(
      0.6,
      (t) => glide(t, 0.6, 880, 560),
      (t) => hump(t, 0.6),
    );
    return layers(
      [drawn],
      [
        gust(
          0.6,
          (t) => 900 - 500 * t,
          (t) => hump(t, 0.6),
        ),
        0.85,
        0.35,
      ],
      [whistle, 0.85, 0.1],
    );
  },
  heal: () =>
    inRoom(
      layers(
        [run("d5 f#5 a5 d6", 0.09, harp, 0.5)],
        [run("f#5 a5 d6 f#6", 0.09, musicBox, 0.5), 0.045, 0.4],
        [choir(hz("d5"), 0.3), 0.1, 0.25],
      ),
      0.9,
      0.3,
    ),
  eat: () => layers([crunch(3)], [crunch(5), 0.17], [crunch(8), 0.34, 0.8]),

  // Sounds of fights. Small victims cry out at a higher pitch than big ones.
  hit1: () => strike(320, 2300),
  hit2: () => strike(260, 1700),
  miss: () =>
    gust(
      0.22,
      (t) => 700 + 3800 * hump(t, 0.26),
      (t) => hump(t, 0.22),
      2.4,
    ),
  damage_1: () =>
    layers(
      [blow(420, 160, 0.1, 2600), 0, 0.6],
      [
        cry(
          0.2,
          (t) => glide(t, 0.2, 1150, 620),
          (t) => 2100 - 3000 * t,
          0.02,
        ),
        0.02,
      ],
    ),
  damage_2: () =>
    layers(
      [blow(300, 100, 0.14, 1900), 0, 0.7],
      [
        cry(
          0.26,
          (t) => glide(t, 0.26, 430, 210),
          (t) => 1150 - 1600 * t,
          0.05,
        ),
        0.02,
      ],
    ),
  damage_2_alt: () =>
    layers(
      [blow(280, 95, 0.14, 1600), 0, 0.7],
      [
        cry(
          0.3,
          (t) => 360 - 160 * t + 90 * hump(t, 0.22),
          (t) => 800 + 900 * hump(t, 0.25),
          0.06,
        ),
        0.02,
      ],
    ),
  damage_3: () =>
    layers(
      [blow(200, 52, 0.3, 1000), 0, 0.9],
      [
        cry(
          0.5,
          (t) => glide(t, 0.5, 150, 72),
          (t) => 620 - 500 * t,
          0.14,
        ),
        0.03,
      ],
      [
        cry(
          0.5,
          (t) => glide(t, 0.5, 226, 105),
          (t) => 900 - 700 * t,
          0.14,
        ),
        0.04,
        0.5,
      ],
    ),
  death: () =>
    inRoom(
      layers(
        [run("a5 g5 f5", 0.26, strings(0.03, 3000), 0.24)],
        [run("a4 g4 f4", 0.26, strings(0.03, 1800), 0.24), 0, 0.6],
        [strings(0.04, 2600)(hz("d5"), 0.9), 0.78],
        [strings(0.04, 1800)(hz("a4"), 0.9), 0.78, 0.6],
        [strings(0.04, 1500)(hz("d4"), 0.9), 0.78, 0.6],
        [bell(hz("d5"), 0), 0.78, 0.6],
        [taiko(0, 0), 0, 0.4],
        [taiko(0, 0), 0.78, 0.6],
      ),
      1.6,
      0.4,
    ),

  // Sounds of items. The coin falls and bounces until it lies still.
  coin: () =>
    layers(
      [clink(hz("a6"), 0), 0, 0.8],
      [clink(hz("f6"), 0), 0.085],
      [clink(hz("f6"), 0), 0.165, 0.5],
      [clink(hz("f6"), 0), 0.215, 0.3],
      [clink(hz("f6"), 0), 0.245, 0.2],
    ),
  getitem: () =>
    layers([run("d5 a5 d6", 0.065, lute, 0.25)], [run("d6 a6", 0.065, musicBox, 0.3), 0.13, 0.35]),
  steal: () =>
    layers(
      [
        gust(
          0.13,
          (t) => glide(t, 0.12, 900, 5200),
          (t) => hump(t, 0.13),
          2,
        ),
      ],
      [
        sweep(
          0.1,
          (t) => glide(t, 0.1, 420, 1250),
          (t) => hump(t, 0.1),
          triangle(),
        ),
        0.05,
        0.6,
      ],
    ),
  read: () => {
    const crease = noise(17);
    let rustle = 0;
    const paper = (t: number) => {
      if (crease() > 0.99) rustle = 0.5 + Math.abs(crease());
      rustle *= 0.995;
      return (0.25 + rustle) * hump(t, 0.34);
    };
    return layers(
      [gust(0.34, (t) => 2200 + 2600 * hump(t, 0.4), paper, 0.8)],
      [
        gust(
          0.06,
          () => 1300,
          (t) => decay(t, 0.05),
        ),
        0.3,
        0.7,
      ],
    );
  },
  poison: () =>
    layers(
      ...[130, 190, 150, 240, 175].flatMap((low, i): [Sound, number, number][] => [
        [bubble(low, 0.11), i * 0.085, 0.6],
        [bubble(4 * low, 0.07), i * 0.085 + 0.03, 1.2],
      ]),
      [
        sweep(
          0.55,
          (t) => 233 - 90 * t + 12 * Math.sin(50 * t),
          (t) => hump(t, 0.55),
          triangle(),
        ),
        0,
        0.35,
      ],
      [
        sweep(
          0.55,
          (t) => 247 - 90 * t,
          (t) => hump(t, 0.55),
          triangle(),
        ),
        0,
        0.3,
      ],
    ),
  music: () =>
    inRoom(
      layers(
        ...["d4", "a4", "d5", "f#5"].map((name, i): [Sound, number, number] => [
          lute(hz(name), 1),
          i * 0.022,
          0.5,
        ]),
        [run("f#5 e5 d5", 0.13, flute, 0.12), 0.1, 0.5],
        [flute(hz("a5"), 0.42), 0.49, 0.55],
        ...["d4", "a4", "d5"].map((name, i): [Sound, number, number] => [
          lute(hz(name), 0.7),
          0.49 + i * 0.022,
          0.5,
        ]),
      ),
      0.9,
      0.25,
    ),

  // Magic. `spell1` sounds like wind, `spell2` like ice, `spell3` like fire, and `spell4` like a choir.
  spell1: () =>
    inRoom(
      layers(
        [
          gust(
            0.6,
            (t) => glide(t, 0.5, 500, 4200),
            (t) => hump(t, 0.6),
            3.5,
          ),
          0,
          1.1,
        ],
        [
          sweep(
            0.5,
            (t) => glide(t, 0.45, 330, 1320) * (1 + 0.03 * Math.sin(75 * t)),
            (t) => hump(t, 0.5),
          ),
          0.03,
          0.4,
        ],
      ),
      0.7,
      0.3,
    ),
  spell2: () =>
    inRoom(
      layers(
        ...["c6", "g5", "eb6", "bb5", "g6", "d6", "bb6"].map((name, i): [Sound, number, number] => [
          glass(hz(name), 0.3),
          i * 0.065,
          0.5,
        ]),
        [
          sweep(
            0.6,
            (t) => 520 + 130 * Math.sin(38 * t),
            (t) => hump(t, 0.6),
            triangle(),
          ),
          0,
          0.3,
        ],
      ),
      1,
      0.35,
    ),
  spell3: () =>
    layers(
      [
        gust(
          0.95,
          (t) => glide(t, 0.9, 1900, 260),
          (t) => Math.min(1, t / 0.02) * decay(t, 0.95),
          0.7,
        ),
        0,
        1.2,
      ],
      [
        gust(
          0.9,
          () => 2600,
          (t) => (0.5 + 0.5 * Math.sin(61 * t) * Math.sin(37 * t)) * decay(t, 0.8),
          1,
          8,
        ),
        0.05,
        0.3,
      ],
      [
        sweep(
          0.6,
          (t) => glide(t, 0.4, 170, 42),
          (t) => decay(t, 0.6),
          triangle(),
        ),
        0,
        1,
      ],
    ),
  spell4: () =>
    inRoom(
      layers(
        [choir(hz("a4"), 0.5), 0, 0.5],
        [choir(hz("e5"), 0.5), 0.02, 0.5],
        [run("a5 c#6 e6 a6", 0.06, glass, 0.4), 0.04, 0.5],
        [
          gust(
            0.5,
            (t) => glide(t, 0.5, 5200, 1800),
            (t) => decay(t, 0.5),
            1.4,
          ),
          0,
          0.35,
        ],
        [tom(0, 0), 0, 0.4],
      ),
      1,
      0.35,
    ),
  sparkle: () =>
    layers(
      ...["e6", "b6", "g#6", "c#7", "b6", "e7"].map((name, i): [Sound, number, number] => [
        musicBox(hz(name), 0.2).slice(0, 0.5 * rate),
        i * 0.055,
        0.8 - i * 0.07,
      ]),
    ),
  transition: () =>
    inRoom(
      layers(
        [
          gust(
            0.75,
            (t) => glide(t, 0.55, 300, 3400),
            (t) => hump(t, 0.75),
            1.8,
          ),
        ],
        [
          sweep(
            0.7,
            (t) => glide(t, 0.6, 147, 587),
            (t) => hump(t, 0.7),
            triangle(),
          ),
          0,
          0.35,
        ],
        [run("d5 a5 e6", 0.07, chip(0.25), 0.08), 0.42, 0.25],
        [softKick(0, 0), 0.55, 0.5],
      ),
      0.9,
      0.35,
    ),
};
