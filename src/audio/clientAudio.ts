import { Howl, Howler } from "howler";
import type { GameSound } from "../logic/core/sound";
import { altSounds, soundMap } from "./soundMap";

const soundVolume = 0.8;
const musicVolume = 0.35;

const fadeStep = 0.015;
const fadePace = 100;

/** Where the player's choices stand. They are read on every call: whoever mutes the game writes them. */
interface Choices {
  get(key: "autoDemoMode" | "musicOff" | "soundOff"): string | undefined;
}

/** Plays everything that is heard: one looping track at a time, and effects over it. */
export class ClientAudio implements GameSound {
  readonly sounds: Record<string, Howl> = {};
  currentMusic: string | undefined;
  /** As last set. The player itself tells an older one while a sound loads or the page may not sound yet. */
  private readonly volumes = new Map<string, number>();
  private readonly fadeIntervals = new Map<string, ReturnType<typeof setInterval>>();
  private readonly alternators = new Map<string, number>();

  constructor(private readonly choices: Choices) {
    for (const [key, file] of Object.entries(soundMap)) {
      this.sounds[key] = new Howl({ src: [file], preload: false });
    }
  }

  /** Fetches and decodes all sounds, which keeps a phone busy for a while. What was asked for before plays then. */
  load(): void {
    for (const sound of Object.values(this.sounds)) sound.load();
  }

  playMusic(soundKey: string, maintainMusic?: boolean): void {
    if (this.muted("musicOff")) return;
    const current = this.currentMusic === soundKey;
    if (current ? !this.fadeIntervals.has(soundKey) : this.currentMusic && maintainMusic) return;
    // A track that is fading out comes back where it is, unless its end came first.
    const goesOn = current && this.sounds[soundKey].playing();
    if (!goesOn) this.stopMusic();
    this.loop(soundKey);
    if (!goesOn) this.sounds[soundKey].play();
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
    if (!key) return;
    this.setVolume(key, soundVolume);
    this.sounds[key].play();
  }

  playDelaySound(soundKey: string, delay?: number): void {
    if (this.muted("soundOff")) return;
    this.stopFade(soundKey);
    setTimeout(() => this.playSound(soundKey), delay || 1000);
  }

  stopSound(soundKey: string): void {
    this.stopFade(soundKey);
    this.sounds[soundKey].stop();
    if (this.currentMusic === soundKey) this.currentMusic = undefined;
  }

  fadeSound(soundKey: string): void {
    this.sounds[soundKey].loop(false);
    if (this.fadeIntervals.has(soundKey)) {
      console.log("repeat fade requested on", soundKey);
      return;
    }
    const fade = () => {
      const volume = this.volumes.get(soundKey) ?? 0;
      if (volume <= 0) this.stopSound(soundKey);
      else this.setVolume(soundKey, Math.max(0, volume - fadeStep));
    };
    this.fadeIntervals.set(soundKey, setInterval(fade, fadePace));
  }

  /** The volume stays where the fade left it. */
  stopFade(soundKey: string): void {
    clearInterval(this.fadeIntervals.get(soundKey));
    this.fadeIntervals.delete(soundKey);
  }

  /** The key to play for this one. A rotation moves on only when its sound is heard. */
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
    Howler.volume(0);
  }

  enableSound(): void {
    Howler.volume(Math.min(soundVolume, musicVolume));
  }

  private muted(choice: "musicOff" | "soundOff"): boolean {
    return !!this.choices.get("autoDemoMode") || this.choices.get(choice) === "1";
  }

  private loop(soundKey: string): void {
    this.stopFade(soundKey);
    this.sounds[soundKey].loop(true);
    this.setVolume(soundKey, musicVolume);
  }

  private setVolume(soundKey: string, volume: number): void {
    this.volumes.set(soundKey, volume);
    this.sounds[soundKey].volume(volume);
  }
}
