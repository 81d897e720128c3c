import { Howl, Howler } from "howler";
import type { GameSound } from "../logic/core/sound";
import { altSounds, isMusic, soundMap, sources } from "./soundMap";

const soundVolume = 0.8;
const musicVolume = 0.35;

const fadeStep = 0.015;
const fadePace = 100;

const keys = Object.keys(soundMap);

const unloaded = (key: string) => new Howl({ src: sources(key), preload: false });

/** Samples a second, as the files have them. */
const rate = 32_000;

/** Where the player's choices stand. They are read on every call: whoever mutes the game writes them. */
interface Choices {
  get(key: "autoDemoMode" | "musicOff" | "soundOff"): string | undefined;
}

/**
 * Has sounds decoded at their own rate: at that of most devices they would fill half as much again. Howler has no
 * setting for it, and makes its context with the first sound.
 */
function keepSmall(): void {
  const { ctx } = Howler;
  if (!ctx || ctx.sampleRate === rate || !("AudioContext" in globalThis)) return;
  Howler.ctx = new AudioContext({ sampleRate: rate });
  Howler.masterGain = Howler.ctx.createGain();
  Howler.masterGain.gain.value = Howler.volume();
  Howler.masterGain.connect(Howler.ctx.destination);
  ctx.close();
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
    for (const key of keys) this.sounds[key] = unloaded(key);
    keepSmall();
  }

  /** Fetches and decodes all effects, which keeps a phone busy for a while. Music comes and goes as it plays. */
  load(): void {
    for (const key of keys) if (!isMusic(key)) this.fetch(key);
  }

  playMusic(soundKey: string, maintainMusic?: boolean): void {
    if (this.muted("musicOff")) return;
    const current = this.currentMusic === soundKey;
    if (current ? !this.fadeIntervals.has(soundKey) : this.currentMusic && maintainMusic) return;
    // A track that is fading out comes back where it is, unless its end came first.
    const goesOn = current && this.sounds[soundKey].playing();
    if (!goesOn) this.stopMusic();
    this.loop(soundKey);
    if (!goesOn) this.play(soundKey);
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
    this.play(key);
  }

  playDelaySound(soundKey: string, delay?: number): void {
    if (this.muted("soundOff")) return;
    this.stopFade(soundKey);
    setTimeout(() => this.playSound(soundKey), delay || 1000);
  }

  stopSound(soundKey: string): void {
    this.stopFade(soundKey);
    if (isMusic(soundKey)) this.letGo(soundKey);
    else this.sounds[soundKey].stop();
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

  private play(soundKey: string): void {
    this.fetch(soundKey);
    this.sounds[soundKey].play();
  }

  private fetch(soundKey: string): void {
    if (this.sounds[soundKey].state() === "unloaded") this.sounds[soundKey].load();
  }

  /** Howler forgets a sound that was unloaded, so a new one takes its place. */
  private letGo(soundKey: string): void {
    if (this.sounds[soundKey].state() === "unloaded") return;
    this.sounds[soundKey].unload();
    this.sounds[soundKey] = unloaded(soundKey);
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
