import { isLoop, isMusic, soundMap } from "./soundMap";
import { Effect, fetchSound, playableFiles, Track, type Voice } from "./voices";

/**
 * Sample rate of the sound files, in Hz. The audio context uses it too. At 48,000 Hz, which is usual for devices,
 * decoded sounds would need 50 % more memory.
 */
const sampleRate = 32_000;

/** After this many milliseconds without a sound, the audio context is suspended, so that the device can sleep. */
const suspendAfterMs = 30_000;

/** Plays sounds through the device's speakers. */
export class Speaker {
  private out?: GainNode;
  private level = 1;
  private readonly files = new Map<string, Promise<ArrayBuffer>>();
  private readonly voices = new Map<string, Effect | Track>();
  private sleep?: ReturnType<typeof setTimeout>;

  /** Downloads all effects, so that each can play without a delay. Music is downloaded when it is first played. */
  load(): void {
    for (const key of Object.keys(soundMap)) {
      if (isMusic(key)) continue;
      const [file] = playableFiles(key);
      const bytes = fetchSound(file);
      this.files.set(file, bytes);
      bytes.catch(() => this.files.delete(file));
    }
  }

  /**
   * Turns the sound output on. Call this only when the page may play sound, because browsers block it before the
   * first tap or key press. An open output also uses a phone's battery.
   */
  open(): void {
    const context = new AudioContext({ sampleRate: sampleRate });
    this.out = context.createGain();
    this.out.gain.value = this.level;
    this.out.connect(context.destination);
  }

  /** Turns the sound output off. `play` does nothing afterwards. */
  close(): void {
    (this.out?.context as AudioContext | undefined)?.close();
    this.out = undefined;
  }

  /** Sets the volume of all sounds together. At 0 they are paused, and at any other volume they continue. */
  set volume(level: number) {
    this.level = level;
    if (this.out) this.out.gain.value = level;
    this.resume();
  }

  /**
   * Resumes the audio context, and suspends it again when no sound has played for a while. At volume 0 it is
   * suspended immediately.
   */
  private resume(): void {
    const context = this.out?.context as AudioContext | undefined;
    clearTimeout(this.sleep);
    if (!this.level) {
      context?.suspend();
      return;
    }
    // Resume even if the volume was never 0, because a phone call may have suspended the context.
    context?.resume();
    this.sleep = setTimeout(() => {
      if ([...this.voices.values()].some((voice) => voice instanceof Track && voice.playing)) this.resume();
      else context?.suspend();
    }, suspendAfterMs);
  }

  /** Plays a sound. Does nothing while the sound output is off. */
  play(key: string, volume: number): void {
    if (!this.out) return;
    let voice = this.voices.get(key);
    if (!voice || (voice instanceof Track && voice.closed)) {
      voice = isMusic(key)
        ? new Track(this.out, key, isLoop(key))
        : new Effect(this.out, key, (file) => this.takeFile(file));
      this.voices.set(key, voice);
    }
    voice.volume = volume;
    // While the context is suspended, for example during a phone call, effects pile up and would all play together
    // afterwards. So drop the earlier effects and keep only this one.
    if (voice instanceof Effect && this.out.context.state !== "running") this.stopEffects();
    voice.play();
    this.resume();
  }

  private stopEffects(): void {
    for (const voice of this.voices.values()) if (voice instanceof Effect) voice.stop();
  }

  /** Returns the voice that plays a sound, or undefined if the sound has never been played. */
  voice(key: string): Voice | undefined {
    return this.voices.get(key);
  }

  /** Returns the content of an effect's file and removes it from `files`, because decoding empties the buffer. */
  private takeFile(file: string): Promise<ArrayBuffer> {
    const bytes = this.files.get(file) ?? fetchSound(file);
    this.files.delete(file);
    return bytes;
  }
}
