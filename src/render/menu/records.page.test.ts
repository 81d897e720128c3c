import { Container } from "pixi.js";
import { afterEach, beforeEach, expect, test } from "vitest";
import { AssetManager } from "../assetManager";
import { menuDimensions } from "../layout";
import { openScreens } from "../openScreens";
import { collect, tapOn, textsIn } from "../testing/widget";
import { storage } from "./account";
import { PixiMenu } from "./pixiMenu";

const dimensions = menuDimensions({ scale: 1, xOffset: 4, yOffset: 100 });
const scene = new Container();
const menus = new PixiMenu(dimensions, new AssetManager(() => {}));
menus.initializePixi(scene);

beforeEach(() => localStorage.clear());
afterEach(() => openScreens.hideAll());

/** What an account reads on a screen, below its title and the way back. */
function read(heroes: Record<string, object> | undefined, open: () => void): string {
  if (heroes) {
    storage.set("jwtToken", "token");
    storage.set("userHero", JSON.stringify({ heroes }));
  }
  open();
  const texts = textsIn(scene);
  tapOn(scene, "back");
  return texts.slice(2, -2).join("; ");
}

test.each([
  [undefined, /^Please log in to access records\.$/, /^Please log in to access records\.$/],
  [{}, /first game/, /^Records .* harder\.\n\nPlay a game on normal/],
  [
    { all: { plays: 2, losses: 2, actions: 70, time: 125_000 } },
    /Plays: 2; Wins: -; Losses: 2; Quest wins: 0; Actions: 70; Time: 2m 5s/,
    /Play a game on normal/,
  ],
  [
    { all: { plays: 2, wins: 1, time_win_low: 60_000, score_high: 7, explore_high: 9 } },
    /Wins: 1/,
    /Highest score: 7; Fastest win: 1m 0s; Least actions win: -; Most items eaten: 0.*; Explore count: 9/,
  ],
])("an account with %o finds its totals and records", (heroes, totals, records) => {
  const posted = collect("activateShowStatus");
  expect(read(heroes, () => menus.activateShowStats())).toMatch(totals);
  expect(read(heroes, () => menus.activateShowRecords())).toMatch(records);
  expect(posted).toHaveLength(2);
});
