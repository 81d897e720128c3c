import { Container } from "pixi.js";
import { afterEach, expect, test } from "vitest";
import { globals } from "../../globals";
import { AssetManager } from "../assetManager";
import { gameDimensions, menuDimensions } from "../layout";
import { openScreens } from "../openScreens";
import { collect, tapOn, textsIn } from "../testing/widget";
import { PixiGameMenu } from "./pixiGameMenu";
import { PixiMenu } from "./pixiMenu";
import { Popup } from "./popup";

const fit = { scale: 1, xOffset: 4, yOffset: 100 };
const assets = new AssetManager(() => {});
const scene = new Container();
const menus = new PixiMenu(menuDimensions(fit), assets);
const dialogs = new PixiGameMenu(gameDimensions(fit, 412, 915), assets);
menus.initializePixi(scene);
dialogs.initializePixi(scene);
const popup = new Popup(assets, menuDimensions(fit), scene);

afterEach(() => openScreens.hideAll());

const texts = () => textsIn(scene);
const tap = (label: string) => tapOn(scene, label);

test("a popup turns its pages, and has its end asked for", () => {
  const posted = collect("closePopup");
  popup.activate("News", ["one", "two", "three"]);
  expect(texts()).toEqual(["News", "one", "next", "back"]);
  tap("next");
  tap("next");
  expect(texts()).toEqual(["News", "three", "done", "back"]);
  tap("back");
  expect(texts()[1]).toBe("two");
  tap("back");
  tap("back");
  expect([posted, popup.isActive()]).toEqual([[["closePopup"]], true]);

  popup.activate("Rat", [], 0, 1, null, "rat");
  expect(texts()).toEqual(expect.arrayContaining(["Rat", "done", "tiny"]));
  popup.hide();
  expect([texts(), popup.root.children.length]).toEqual([[], 0]);
});

test.each([
  [() => dialogs.activateConfirmQuit(false, 0), /Score: 0$/, "Exit game", "confirmQuit", "abortQuit"],
  [() => dialogs.activateConfirmQuit(true, 9), /over each time/, "Exit game", "confirmQuit", "abortQuit"],
  [
    () => dialogs.activateConfirmDrop("axe", true, "key", true),
    /quest items/,
    "Drop item",
    "confirmDrop",
    "abortDrop",
  ],
  [
    () => dialogs.activateConfirmDrop("axe", true, "egg"),
    /on an egg will/,
    "Drop item",
    "confirmDrop",
    "abortDrop",
  ],
  [() => dialogs.activateConfirmDrop("axe", true), /in the water/, "Drop item", "confirmDrop", "abortDrop"],
  [() => dialogs.activateConfirmDie(), /^Oh no!/, "Try again", "restartStoryMode", "failStoryMode"],
  [() => dialogs.activateConfirmFirstPlay(), /^Continue/, "Choose hero", "activateHeroes", "startDone"],
] as const)(
  "question %# has its answers, one of them by the back key",
  (open, question, answer, event, onBack) => {
    const posted = collect(event, onBack);
    open();
    expect(texts()[0]).toMatch(question);
    expect([dialogs.handleBackPress(), posted.splice(0)]).toEqual([true, [[onBack]]]);
    open();
    tap(answer);
    expect([posted, texts(), dialogs.handleBackPress()]).toEqual([[[event]], [], false]);
  },
);

test("after the first game whoever keeps going plays a tutorial on easy", () => {
  Object.assign(globals, { global_playmode: 3, global_storymode: 1 });
  dialogs.activateConfirmFirstPlay();
  tap("Keep going");
  expect([globals.global_playmode, globals.global_storymode, localStorage.getItem("tutorial")]).toEqual([
    1,
    0,
    "1",
  ]);
  localStorage.removeItem("tutorial");
});
