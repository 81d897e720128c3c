/** The sound functions that the rules, the menus and the HUD use. Their sound keys come from the sound table. */
export interface GameSound {
  /** Key of the current music. */
  currentMusic?: string;
  playMusic(soundKey: string, maintainMusic?: boolean): void;
  stopMusic(): void;
  fadeMusic(): void;
  playSound(soundKey: string): void;
  playDelaySound(soundKey: string, delay?: number): void;
  stopSound(soundKey: string): void;
  fadeSound(soundKey: string): void;
  stopFade(soundKey: string): void;
  altCheck(soundKey: string): string | undefined;
  resetAlternators(): void;
  disableSound(): void;
  enableSound(): void;
}

const nothing = () => undefined;

/** Sound functions that do nothing, for replays, servers and tests. */
export const silence: GameSound = {
  playMusic: nothing,
  stopMusic: nothing,
  fadeMusic: nothing,
  playSound: nothing,
  playDelaySound: nothing,
  stopSound: nothing,
  fadeSound: nothing,
  stopFade: nothing,
  altCheck: nothing,
  resetAlternators: nothing,
  disableSound: nothing,
  enableSound: nothing,
};

/**
 * Returns sound functions that play nothing, but remember the current music. They are used when a saved game is
 * replayed, so that the right music starts afterwards.
 */
export function rememberingSound(): GameSound {
  return {
    ...silence,
    playMusic(soundKey) {
      this.currentMusic = soundKey;
    },
    stopMusic() {
      this.currentMusic = undefined;
    },
  };
}

/** The sound functions in use. They are silent until the page sets its own. */
export let clientAudio: GameSound = silence;

export function setSound(sound: GameSound): void {
  clientAudio = sound;
}
