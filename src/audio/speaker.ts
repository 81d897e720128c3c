import { isLoop, isMusic, soundMap, sources } from "./soundMap";
import { Effect, fetchSound, playsOgg, Track, type Voice } from "./voices";

/** Samples a second, as the files have them. At the rate of most devices they would fill half as much again. */
const rate = 32_000;

/** After so many milliseconds without a sound the device may sleep. */
const patience = 30_000;

/** The device's loudspeaker, and all that is heard through it. */
export class Speaker {
  private out?: GainNode;
  private level = 1;
  private readonly files = new Map<string, Promise<ArrayBuffer>>();
  private readonly voices = new Map<string, Effect | Track>();
  private sleep?: ReturnType<typeof setTimeout>;

  /** Fetches all effects, so that each is heard at once. Music comes while it plays. */
  load(): void {
    for (const key of Object.keys(soundMap)) {
      if (isMusic(key)) continue;
      const file = fetchEffect(key);
      this.files.set(key, file);
      file.catch(() => this.files.delete(key));
    }
  }

  /** From now on something is heard. This keeps a phone busy, and a browser wants the page to be touched before. */
  open(): void {
    const context = new AudioContext({ sampleRate: rate });
    this.out = context.createGain();
    this.out.gain.value = this.level;
    this.out.connect(context.destination);
  }

  /** At 0 all stands still, and goes on from there. */
  set volume(level: number) {
    this.level = level;
    if (this.out) this.out.gain.value = level;
    this.wake();
  }

  /** Keeps the device awake for as long as something is heard. */
  private wake(): void {
    const context = this.out?.context as AudioContext | undefined;
    clearTimeout(this.sleep);
    if (!this.level) {
      context?.suspend();
      return;
    }
    // A call may have silenced the page, too.
    context?.resume();
    this.sleep = setTimeout(() => {
      if ([...this.voices.values()].some((voice) => voice instanceof Track && voice.playing)) this.wake();
      else context?.suspend();
    }, patience);
  }

  /** Nothing is heard before it is open. */
  play(key: string, volume: number): void {
    if (!this.out) return;
    let voice = this.voices.get(key);
    if (!voice || (voice instanceof Track && voice.closed)) {
      voice = isMusic(key)
        ? new Track(this.out, key, isLoop(key))
        : new Effect(this.out, () => this.file(key));
      this.voices.set(key, voice);
    }
    voice.volume = volume;
    voice.play();
    this.wake();
  }

  /** What was heard before, and may be now. */
  voice(key: string): Voice | undefined {
    return this.voices.get(key);
  }

  /** Decoding takes the bytes away. */
  private file(key: string): Promise<ArrayBuffer> {
    const file = this.files.get(key) ?? fetchEffect(key);
    this.files.delete(key);
    return file;
  }
}

function fetchEffect(key: string): Promise<ArrayBuffer> {
  const [best, spare = best] = sources(key);
  return fetchSound(playsOgg() ? best : spare);
}
