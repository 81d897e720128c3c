/** The file of each sound, by the sound's key. The code in art/sound makes these files. */
export const soundMap = {
  gamemusic: "assets/sound/BGM_gamemusic.ogg",
  cavemusic: "assets/sound/BGM_cavemusic.ogg",
  oceanmusic: "assets/sound/BGM_oceanmusic.ogg",
  shopmusic: "assets/sound/BGM_shopmusic.ogg",
  nightmaremusic: "assets/sound/BGM_nightmaremusic.ogg",
  menumusic: "assets/sound/BGM_menumusic.ogg",
  fastmusic: "assets/sound/BGM_fastmusic.ogg",

  next: "assets/sound/SFX_next.ogg",
  next3: "assets/sound/SFX_next3.ogg",
  back: "assets/sound/SFX_back.ogg",
  start: "assets/sound/SFX_start.ogg",
  dialogue: "assets/sound/SFX_dialogue.ogg",

  foot1: "assets/sound/SFX_foot1.ogg",
  foot2: "assets/sound/SFX_foot2.ogg",
  swim: "assets/sound/SFX_swim.ogg",
  struggle: "assets/sound/SFX_struggle.ogg",
  shake: "assets/sound/SFX_shake.ogg",
  snore: "assets/sound/SFX_snore.ogg",
  heal: "assets/sound/SFX_heal.ogg",
  damage_1: "assets/sound/damage_1.wav",
  damage_2: "assets/sound/damage_2.wav",
  damage_2_alt: "assets/sound/damage_2_alt.ogg",
  damage_3: "assets/sound/damage_3.wav",
  hit1: "assets/sound/SFX_hit1.ogg",
  hit2: "assets/sound/SFX_hit2.ogg",
  coin: "assets/sound/SFX_coin.ogg",
  miss: "assets/sound/SFX_miss.ogg",
  eat: "assets/sound/SFX_eat.ogg",
  steal: "assets/sound/SFX_steal.ogg",
  poison: "assets/sound/SFX_poison.ogg",
  spell1: "assets/sound/SFX_spell1.ogg",
  spell2: "assets/sound/SFX_spell2.ogg",
  spell3: "assets/sound/spell3.mp3",
  spell4: "assets/sound/SFX_spell4.ogg",
  death: "assets/sound/SFX_death.ogg",
  sparkle: "assets/sound/SFX_sparkle.ogg",
  transition: "assets/sound/SFX_transition.ogg",
  getitem: "assets/sound/SFX_getitem.ogg",
  read: "assets/sound/read.wav",
  music: "assets/sound/SFX_music.ogg",

  score01: "assets/sound/SOUNDTRACK_Intro.ogg",
};

export type SoundKey = keyof typeof soundMap;

/**
 * Returns the files of a sound, the preferred one first. Every Ogg file has an MP3 copy, because older iPhones can't
 * play Ogg.
 */
export function sources(key: string): string[] {
  const file = soundMap[key as SoundKey];
  return file.endsWith(".ogg") ? [file, file.replace(/ogg$/, "mp3")] : [file];
}

/** Returns whether a sound is music. A whole track would need too much memory, so music is decoded in parts. */
export const isMusic = (key: string) => /BGM_|SOUNDTRACK_/.test(soundMap[key as SoundKey]);

export const isLoop = (key: string) => soundMap[key as SoundKey].includes("BGM_");

/** Keys that stand for several sounds, which are played in turn. */
export const altSounds: Record<string, SoundKey[]> = { hit: ["hit1", "hit2"] };
