import { type Container, type Graphics, type GraphicsPath, Text, Texture } from "pixi.js";
import { afterEach, expect, test, vi } from "vitest";
import { collect, touch } from "../testing/widget";
import { readAccount, storage } from "./account";
import { getTextTemplate } from "./kit";
import { castleStage, drawCompletion, getCastleState, getUserMedalData } from "./medals";
import { drawStreak, streakText } from "./streaks";

afterEach(() => vi.useRealTimers());

const template = getTextTemplate(2);
const texts = (node: Container) =>
  node.children.flatMap((child) => (child instanceof Text ? child.text : []));
/** Returns the colour and width of each coloured part of a meter, from left to right. */
const filled = (meter: Container) =>
  (meter.children[0] as Graphics).context.instructions.slice(2).map(({ data }) => {
    const { style, path } = data as { style: { color: number }; path: GraphicsPath };
    return [style.color, path.bounds.width];
  });

test("the castle in the status menu grows with the share of all medals that the player has won", () => {
  const stages = [0, 0.5, 0.75, 0.76, 3.3, 91, 91.1, 100].map(getCastleState);
  expect(stages).toEqual([0, 1, 1, 2, 10, 48, 49, 49]);
  expect([castleStage([0, 400]), castleStage([400, 400])]).toEqual([1, 49]);
  const meter = drawCompletion(2, template, 1, 3);
  expect([texts(meter), filled(meter)]).toEqual([["1 / 3 medals (33.3%)"], [[0xff6633, 117]]]);
  const empty = drawCompletion(2, template, 0, 500);
  expect([texts(empty), filled(empty)]).toEqual([["0 / 500 medals (0%)"], []]);
});

test("beasts that the player has met on this device count as known even if the player is signed out", () => {
  storage.set("tutorialBeast", "rat");
  storage.setJson("cachedSeen", { frog: 1, nobody: 1 });
  const { kills, itemSeen, beastSeen } = getUserMedalData(readAccount());
  expect([kills, [...itemSeen], [...beastSeen]]).toEqual([0, [], ["rat", "frog"]]);
});

test.each([
  [
    "3 / 3",
    "red after 2 earlier wins and a new one",
    { current: 2, extra: 1 },
    [0xac3232, 210],
    [0xd95763, 105],
  ],
  [
    "4 / 10",
    "blue after 3 earlier wins and a new one",
    { current: 3, extra: 1 },
    [0x3f3f74, 94],
    [0x639bff, 31],
  ],
  [
    "11/100",
    "green after 10 earlier wins and a new one",
    { current: 10, extra: 1 },
    [0x37946e, 31],
    [0x99e550, 3],
  ],
  [
    "100/100",
    "green after 150 earlier wins and a new one",
    { current: 150, extra: 1 },
    [0x37946e, 312],
    [0x99e550, 3],
  ],
  ["3 / 3", "red after 3 earlier wins and no new one", { current: 3 }, [0xac3232, 316]],
])('the meter of a win streak says "%s" and is %s', (label, _, streak, ...parts) => {
  vi.useFakeTimers();
  const [meter] = drawStreak(2, template, { ...streak, text: "+20 xp" }).children;
  expect(texts(meter)).toEqual([label, "+20 xp"]);
  vi.advanceTimersByTime(600);
  expect([filled(meter), vi.getTimerCount()]).toEqual([parts, 0]);
});

test("a tap on the meter of a win streak opens help, and a removed meter leaves no timer running", () => {
  vi.useFakeTimers();
  const posted = collect("showPopup");
  const help = { title: "Streaks", text: ["Win."] };
  const row = drawStreak(2, template, { current: 0, extra: 1, help, question: Texture.WHITE });
  for (const node of row.children) touch(node, "pointerup");
  expect(posted).toEqual([
    ["showPopup", help],
    ["showPopup", help],
  ]);
  row.destroy({ children: true });
  expect(vi.getTimerCount()).toBe(0);
});

test("streakText returns one line for each win streak that the player has", () => {
  const held = { heroPick: "elf", difficultyPick: 3, hero: 2, heroDifficulty: 1, streak: 4, count: 3 };
  expect(streakText(held)).toBe("Elf: 2\nHard elf: 1\nOverall streak: 4\n");
  expect(streakText({ ...held, heroPick: "blacksmith", hero: 0 })).toMatch(/^Hard hero: 1\n/);
});
