import { beforeEach, expect, test, vi } from "vitest";
import { ClientAudio } from "./clientAudio";
import { soundMap } from "./soundMap";

/** What was played and stopped, in order. */
const heard = vi.hoisted(() => [] as string[]);
/** What is decoded. */
const held = vi.hoisted(() => new Set<string>());
const master = vi.hoisted(() => ({ level: 1 }));

vi.mock("howler", () => {
  class Howl {
    private level = 1;
    looping = false;
    constructor(private readonly options: { src: string[] }) {}
    on = false;
    private held = false;
    load() {
      this.held = true;
      held.add(this.options.src[0]);
    }
    unload() {
      this.stop();
      this.held = false;
      held.delete(this.options.src[0]);
    }
    state = () => (this.held ? "loaded" : "unloaded");
    play() {
      this.on = true;
      heard.push(`play ${this.options.src[0]}`);
    }
    stop() {
      this.on = false;
      heard.push(`stop ${this.options.src[0]}`);
    }
    playing = () => this.on;
    loop(on: boolean) {
      this.looping = on;
    }
    volume(level?: number) {
      if (level !== undefined) this.level = level;
      return this.level;
    }
  }
  return { Howl, Howler: { volume: (level: number) => (master.level = level) } };
});

const play = (key: keyof typeof soundMap) => `play ${soundMap[key]}`;
const stop = (key: keyof typeof soundMap) => `stop ${soundMap[key]}`;

let choices: Map<string, string>;
let audio: ClientAudio;

beforeEach(() => {
  vi.useFakeTimers();
  heard.length = 0;
  held.clear();
  choices = new Map();
  audio = new ClientAudio(choices);
});

test.each([
  [{}, true, true],
  [{ soundOff: "0", musicOff: "0" }, true, true],
  [{ soundOff: "1", musicOff: "0" }, false, true],
  [{ soundOff: "0", musicOff: "1" }, true, false],
  [{ autoDemoMode: "0" }, false, false],
])("what is stored mutes at once: %o", (stored, effects, music) => {
  for (const [key, value] of Object.entries(stored)) choices.set(key, value);
  audio.playSound("coin");
  audio.playDelaySound("coin", 5);
  audio.playMusic("gamemusic");
  vi.runAllTimers();
  expect(heard).toEqual([
    ...(effects ? [play("coin")] : []),
    ...(music ? [play("gamemusic")] : []),
    ...(effects ? [play("coin")] : []),
  ]);
});

test("hits take turns, and only heard ones count", () => {
  audio.playSound("hit");
  choices.set("soundOff", "1");
  audio.playSound("hit");
  choices.delete("soundOff");
  audio.playSound("hit");
  audio.playSound("hit");
  audio.playSound("hit");
  audio.resetAlternators();
  audio.playSound("hit");
  expect(heard).toEqual([play("hit1"), play("hit2"), play("hit1"), play("hit2"), play("hit1")]);
});

test("one track plays at a time, and asking for it again lets it play", () => {
  audio.playMusic("gamemusic");
  audio.playMusic("gamemusic");
  audio.playMusic("cavemusic", true);
  expect(heard).toEqual([play("gamemusic")]);
  audio.playMusic("cavemusic");
  expect(heard.slice(1)).toEqual([stop("gamemusic"), play("cavemusic")]);
  expect(audio.currentMusic).toBe("cavemusic");
  expect(audio.sounds.cavemusic).toMatchObject({ looping: true });
  expect(audio.sounds.cavemusic.volume()).toBe(0.35);
});

test("music fades away in two and a half seconds", () => {
  const report = vi.spyOn(console, "log").mockImplementation(() => undefined);
  audio.playMusic("gamemusic");
  audio.fadeMusic();
  audio.fadeMusic();
  expect(report).toHaveBeenCalledExactlyOnceWith("repeat fade requested on", "gamemusic");
  vi.advanceTimersByTime(2400);
  expect(audio.sounds.gamemusic.volume()).toBe(0);
  expect(audio.currentMusic).toBe("gamemusic");
  vi.advanceTimersByTime(100);
  expect(heard).toEqual([play("gamemusic"), stop("gamemusic")]);
  expect(audio.currentMusic).toBeUndefined();
  expect(vi.getTimerCount()).toBe(0);
});

test("a track that is fading comes back when it is asked for", () => {
  audio.playMusic("gamemusic");
  audio.fadeMusic();
  vi.advanceTimersByTime(1000);
  audio.playMusic("gamemusic");
  vi.advanceTimersByTime(5000);
  expect(heard).toEqual([play("gamemusic")]);
  expect(audio.sounds.gamemusic).toMatchObject({ looping: true });
  expect(audio.sounds.gamemusic.volume()).toBe(0.35);
});

test("a track that came to its end while it faded starts over", () => {
  audio.playMusic("gamemusic");
  audio.fadeMusic();
  Object.assign(audio.sounds.gamemusic, { on: false });
  audio.playMusic("gamemusic");
  vi.advanceTimersByTime(5000);
  expect(heard).toEqual([play("gamemusic"), stop("gamemusic"), play("gamemusic")]);
  expect(audio.currentMusic).toBe("gamemusic");
});

test("effects are held from the start, and of the music only what plays", () => {
  const music = () => [...held].filter((file) => /BGM|SOUNDTRACK/.test(file));
  audio.load();
  expect(held).toContain(soundMap.coin);
  expect(music()).toEqual([]);
  audio.playMusic("menumusic");
  audio.playMusic("gamemusic");
  expect(music()).toEqual([soundMap.gamemusic]);
  audio.fadeMusic();
  vi.advanceTimersByTime(2500);
  audio.playSound("score01");
  expect(music()).toEqual([soundMap.score01]);
  audio.stopSound("score01");
  audio.stopSound("coin");
  expect(music()).toEqual([]);
  expect(held).toContain(soundMap.coin);
});

test("a delayed sound waits a second unless told otherwise", () => {
  audio.playDelaySound("foot2", 150);
  audio.playDelaySound("foot1", 0);
  vi.advanceTimersByTime(150);
  expect(heard).toEqual([play("foot2")]);
  vi.advanceTimersByTime(849);
  expect(heard).toHaveLength(1);
  vi.advanceTimersByTime(1);
  expect(heard).toEqual([play("foot2"), play("foot1")]);
});

test("the page sounds at the level of its music when it comes back", () => {
  audio.disableSound();
  expect(master.level).toBe(0);
  audio.enableSound();
  expect(master.level).toBe(0.35);
});
