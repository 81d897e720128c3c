import { icon } from "../kit/icon";
import { draw } from "../kit/recipe";

/** What waits behind each link: none wears its owner's badge. */
const icons: Record<string, string> = {
  twitter: "twemoji:dove",
  reddit: "twemoji:alien-monster",
  android: "twemoji:robot",
  youtube: "twemoji:clapper-board",
  discord: "twemoji:speech-balloon",
  googlePlayGames: "twemoji:video-game",
};
for (const [name, id] of Object.entries(icons)) draw(name, ({ width }) => icon(id, width));
