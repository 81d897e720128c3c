import { Container, Graphics, Sprite, Text, type Texture } from "pixi.js";
import { post } from "../../events";
import { colour_white } from "../../logic/core/constants";
import { ucfirst } from "../../logic/core/words";
import { clickable } from "../hold";
import type { CurrentStreaks } from "../screen";
import { drawMeter, type TextTemplate } from "./kit";
import { Timers } from "./timers";

/** Icon and name of each difficulty. The index is the play mode. */
export const render_difficultyValues: [icon: string, name: string][] = [
  ["butterfly", "easy"],
  ["rat", "easy"],
  ["cat", "normal"],
  ["dog", "hard"],
  ["snake", "expert"],
  ["wolf", "impossible"],
];

/** The game shows experience (xp) multiplied by this number. */
export const xpVisualMultiplier = 10;

/** Returns one to three exclamation marks if a win streak has exactly 3, 10 or 100 wins. */
export function cheer(length: number): string {
  return "!".repeat([3, 10, 100].indexOf(length) + 1);
}

/**
 * Returns the number of wins that fills the meter of a streak. For exactly 3 wins, this is 3 if `atEnd` is true, and
 * otherwise 10.
 */
export function streakMax(total: number, atEnd?: boolean): number {
  if (total > 10) return 100;
  return total > 3 || (total === 3 && !atEnd) ? 10 : 3;
}

/**
 * Colours of a streak's meter, by the number of wins that fills it. `added` is the colour of the wins that have just
 * been added.
 */
const streakColours: Record<number, [body: number, added: number]> = {
  3: [0xac3232, 0xd95763],
  10: [0x3f3f74, 0x639bff],
  100: [0x37946e, 0x99e550],
};

export interface StreakMeter {
  /** Number of wins. `extra` wins are added to it with an animation. */
  current: number;
  extra?: number;
  /** Pictures on the meter, from right to left. */
  icons?: Texture[];
  /** Text on the meter, such as the experience that a win earns. */
  text?: string;
  /** Help that opens when the player taps the meter. */
  help?: { title: string; text: string[] };
  /** Picture of a question mark. It is shown beside the meter if there is help. */
  question?: Texture;
}

export function drawStreak(
  multiplier: number,
  template: TextTemplate,
  { current, extra = 0, icons = [], text, help, question }: StreakMeter,
): Container {
  const size = { width: 162, height: 16, inset: 2 };
  const [width, height] = [size.width * multiplier, size.height * multiplier];
  const max = streakMax(current + extra, true);
  const total = Math.min(current + extra, max);
  const [body, added] = streakColours[max];

  const bar = new Graphics();
  const fill = (part: number) =>
    drawMeter(bar, multiplier, size, [body, (total - extra) / max], [added, (extra / max) * part]);
  fill(0);
  const grow = () => new Timers().every(60, (count) => fill((count + 1) / 10), 10);
  if (extra) bar.once("destroyed", grow());

  const meter = new Container<Container>({ children: [bar] });
  const style = { ...template, fill: colour_white };
  const write = (words: string, x: number) =>
    meter.addChild(new Text({ text: words, style, x: x * multiplier, y: multiplier / 2 }));
  write([total, max].join(max === 100 ? "/" : " / "), 4);
  if (text) write(text, 60);

  const picture = (texture: Texture) => {
    const sprite = new Sprite(texture);
    sprite.scale.set(multiplier);
    sprite.y = (height - sprite.height) / 2;
    return sprite;
  };
  let right = width;
  for (const icon of icons) {
    const sprite = picture(icon);
    meter.addChild(sprite);
    right -= sprite.width;
    sprite.x = right;
  }

  const row = new Container();
  row.addChild(meter);
  if (!help) return row;
  meter.x = -6 * multiplier;
  const touched: Container[] = [meter];
  if (question) {
    const mark = picture(question);
    mark.x = meter.x + width + mark.width / 2;
    row.addChild(mark);
    touched.push(mark);
  }
  clickable(...touched);
  for (const node of touched) {
    node.on("pointerup", (event) => {
      event.stopPropagation();
      post("showPopup", help);
    });
  }
  return row;
}

/** Returns the player's win streaks, one per line. A hero with a long name is called "hero". */
export function streakText(streaks: CurrentStreaks): string {
  const { heroPick = "hero", difficultyPick = 0, hero, difficulty, heroDifficulty, streak } = streaks;
  const name = heroPick.length >= 9 ? "hero" : heroPick;
  const mode = ucfirst(render_difficultyValues[difficultyPick][1]);
  const lines = [
    [ucfirst(name), hero],
    [mode, difficulty],
    [`${mode} ${name}`, heroDifficulty],
    ["Overall streak", streak],
  ];
  return lines.map(([title, length]) => (length ? `${title}: ${length}\n` : "")).join("");
}
