import type { GameSound } from "../logic/core/sound";
import { altSounds } from "./soundMap";
import { Speaker } from "./speaker";

const soundVolume = 0.8;
const musicVolume = 0.35;

// A fading sound gets quieter by `fadeStep` every `fadeInterval` milliseconds.
const fadeStep = 0.015;
const fadeInterval = 100;

/**
 * The settings that mute sounds. They are read again for each sound, so that a change takes effect with the next one.
 */
interface SoundSettings {
  get(key: "autoDemoMode" | "musicOff" | "soundOff"): string | undefined;
}

/**
 * Plays all sounds of the game: one music track at a time, with effects on top. `Speaker` sends them to the device,
 * `soundMap` lists their files, and the code in art/sound makes these files.
 */
export class ClientAudio implements GameSound {
  currentMusic: string | undefined;
  private readonly fadeIntervals = new Map<string, ReturnType<typeof setInterval>>();
  private readonly alternators = new Map<string, number>();

  constructor(
    private readonly choices: SoundSettings,
    readonly speaker = new Speaker(),
  ) {}

  /** Turns the sound output on, and starts the music that was requested before. */
  open(): void {
    this.speaker.open();
    if (this.currentMusic) this.speaker.play(this.currentMusic, musicVolume);
  }

  playMusic(soundKey: string, maintainMusic?: boolean): void {
    if (this.muted("musicOff")) return;
    const current = this.currentMusic === soundKey;
    if (current ? !this.fadeIntervals.has(soundKey) : this.currentMusic && maintainMusic) return;
    if (!current) this.stopMusic();
    this.stopFade(soundKey);
    this.speaker.play(soundKey, musicVolume);
    this.currentMusic = soundKey;
  }

  stopMusic(): void {
    if (this.currentMusic) this.stopSound(this.currentMusic);
  }

  fadeMusic(): void {
    if (this.currentMusic) this.fadeSound(this.currentMusic);
  }

  playSound(soundKey: string): void {
    const key = this.altCheck(soundKey);
    if (key) this.speaker.play(key, soundVolume);
  }

  playDelaySound(soundKey: string, delay?: number): void {
    if (this.muted("soundOff")) return;
    this.stopFade(soundKey);
    setTimeout(() => this.playSound(soundKey), delay || 1000);
  }

  stopSound(soundKey: string): void {
    this.stopFade(soundKey);
    this.speaker.voice(soundKey)?.stop();
    if (this.currentMusic === soundKey) this.currentMusic = undefined;
  }

  fadeSound(soundKey: string): void {
    const voice = this.speaker.voice(soundKey);
    voice?.finish();
    if (this.fadeIntervals.has(soundKey)) {
      console.log("repeat fade requested on", soundKey);
      return;
    }
    const fade = () => {
      if (voice?.volume) voice.volume = Math.max(0, voice.volume - fadeStep);
      else this.stopSound(soundKey);
    };
    this.fadeIntervals.set(soundKey, setInterval(fade, fadeInterval));
  }

  /** Stops a fade. The sound keeps the volume that it has now. */
  stopFade(soundKey: string): void {
    clearInterval(this.fadeIntervals.get(soundKey));
    this.fadeIntervals.delete(soundKey);
  }

  /**
   * Returns the key of the sound to play, or undefined if effects are off. A key such as "hit" stands for several
   * sounds, which are played in turn.
   */
  altCheck(soundKey: string): string | undefined {
    if (this.muted("soundOff")) return undefined;
    const alternates = altSounds[soundKey];
    if (!alternates) return soundKey;
    const turn = this.alternators.get(soundKey) ?? 0;
    this.alternators.set(soundKey, (turn + 1) % alternates.length);
    return alternates[turn];
  }

  resetAlternators(): void {
    this.alternators.clear();
  }

  disableSound(): void {
    this.speaker.volume = 0;
  }

  enableSound(): void {
    this.speaker.volume = Math.min(soundVolume, musicVolume);
  }

  private muted(choice: "musicOff" | "soundOff"): boolean {
    return !!this.choices.get("autoDemoMode") || this.choices.get(choice) === "1";
  }
}
