import type { SoundKey } from "../../src/audio/soundMap";
import { cavemusic } from "./music/cavemusic";
import { fastmusic } from "./music/fastmusic";
import { gamemusic } from "./music/gamemusic";
import { menumusic } from "./music/menumusic";
import { nightmaremusic } from "./music/nightmaremusic";
import { oceanmusic } from "./music/oceanmusic";
import { score01 } from "./music/score01";
import { shopmusic } from "./music/shopmusic";
import type { Song } from "./song";

/** The scores of all music tracks. */
export const songs: Partial<Record<SoundKey, Song>> = {
  gamemusic,
  cavemusic,
  oceanmusic,
  shopmusic,
  nightmaremusic,
  menumusic,
  fastmusic,
  score01,
};
