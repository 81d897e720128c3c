import { filter, rate, type Sound } from "./synth";

/**
 * The loudest sample allowed in a sound with one channel, and with two. Encoding can make samples louder, especially
 * with two channels, so both limits are below 1.
 */
const ceilings = [0.8, 0.6];

/**
 * Returns how loud people find a sound, in decibels. It averages the power of short windows and leaves out the quiet
 * ones. Low pitches count less and high ones more.
 */
function loudness(sound: Sound, seconds = 0.4): number {
  const [deep, bright] = [filter("high", 0.5), filter("high", 0.7)];
  const size = Math.min(sound.length, Math.round(seconds * rate));
  const powers: number[] = [];
  let power = 0;
  sound.forEach((sample, i) => {
    const clear = deep(sample, 38);
    const heard = clear + 0.585 * bright(clear, 1500);
    power += heard * heard;
    if (i % size === size - 1) {
      powers.push(power / size);
      power = 0;
    }
  });
  const mean = (list: number[]) => list.reduce((sum, value) => sum + value, 0) / list.length;
  const level = mean(powers.filter((value) => value >= mean(powers) / 10));
  return 10 * Math.log10(level) - 0.7;
}

/**
 * Makes a sound as loud as `decibels` says. All channels change by the same factor. Peaks are flattened, so that they
 * stay below `ceilings`.
 */
export function master<Channels extends Sound[]>(
  channels: Channels,
  decibels: number,
  window?: number,
): Channels {
  const gain = 10 ** ((decibels - loudness(mix(channels), window)) / 20);
  const [knee, ceiling] = [0.5, ceilings[channels.length - 1]];
  const bend = (sample: number) => {
    const level = Math.abs(sample * gain);
    if (level <= knee) return sample * gain;
    const bent = knee + (ceiling - knee) * Math.tanh((level - knee) / (ceiling - knee));
    return Math.sign(sample) * bent;
  };
  return channels.map((channel) => channel.map(bend)) as Channels;
}

/** Mixes all channels into one, for a single speaker. */
export const mix = (channels: Sound[]): Sound =>
  channels[0].map((_, i) => channels.reduce((sum, channel) => sum + channel[i], 0) / channels.length);

/** Fades a sound in and out, so that it doesn't click. `rise` and `fall` are in seconds. */
export function rest(sound: Sound, rise: number, fall: number): Sound {
  const [first, last] = [rise * rate, fall * rate];
  return sound.map((sample, i) => sample * Math.min(1, i / first, (sound.length - 1 - i) / last));
}

/** Replaces the inaudible end of a sound with 12 ms of silence, which encoders need. */
export function cut(sound: Sound): Sound {
  const last = sound.findLastIndex((sample) => Math.abs(sample) > 0.002);
  const kept: Sound = new Float32Array(last + Math.round(0.012 * rate));
  kept.set(rest(sound.slice(0, last + 1), 0.001, 0.03));
  return kept;
}
