import { isLoop, isMusic, soundMap } from "./soundMap";
import { choices, Effect, fetchSound, Track, type Voice } from "./voices";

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
      const [file] = choices(key);
      const bytes = fetchSound(file);
      this.files.set(file, bytes);
      bytes.catch(() => this.files.delete(file));
    }
  }

  /** From now on something is heard. This keeps a phone busy, and a browser wants the page to be touched before. */
  open(): void {
    const context = new AudioContext({ sampleRate: rate });
    this.out = context.createGain();
    this.out.gain.value = this.level;
    this.out.connect(context.destination);
  }

  /** Nothing is heard any more. */
  close(): void {
    (this.out?.context as AudioContext | undefined)?.close();
    this.out = undefined;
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
        : new Effect(this.out, key, (file) => this.fetch(file));
      this.voices.set(key, voice);
    }
    voice.volume = volume;
    // During a call, say, nothing is heard, and afterwards all of it would be, at once. So only the last one waits.
    if (voice instanceof Effect && this.out.context.state !== "running") this.hush();
    voice.play();
    this.wake();
  }

  private hush(): void {
    for (const voice of this.voices.values()) if (voice instanceof Effect) voice.stop();
  }

  /** What was heard before, and may be now. */
  voice(key: string): Voice | undefined {
    return this.voices.get(key);
  }

  /** Decoding takes the bytes away. */
  private fetch(file: string): Promise<ArrayBuffer> {
    const bytes = this.files.get(file) ?? fetchSound(file);
    this.files.delete(file);
    return bytes;
  }
}
