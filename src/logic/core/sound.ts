/** What the rules, menus and HUD ask of the audio. Keys are those of the sound table. */
export interface GameSound {
  /** The track that plays, or would if it could be heard. */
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

/** Accepts everything and does nothing: for replays, servers and tests. */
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

/** As silent, for a game that is played again unheard: it only knows which track has come to play. */
export function unheard(): GameSound {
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

/** Where the rules and the view send sounds: silent until a page puts its audio here. */
export let clientAudio: GameSound = silence;

export function setSound(sound: GameSound): void {
  clientAudio = sound;
}
