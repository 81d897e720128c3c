/*
 * Tests which sounds `ClientAudio` starts and ends, at what volume and when. A fake speaker writes
 * each play, finish and stop to the shared list `heard`, and the tests compare that list with the
 * expected order. Time is simulated, so delays and fades run only when a test advances the clock.
 * Settings are changed through the map `choices`, which is handed to the audio object.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { ClientAudio } from "./clientAudio";
import type { Speaker } from "./speaker";

/** The calls that start or end a sound, in order. */
const heard: string[] = [];

/** A speaker that plays nothing, but fills `heard`. */
class FakeSpeaker {
  volume = 1;
  readonly voices: Record<string, { volume: number; finish(): void; stop(): void }> = {};
  voice = (key: string) => this.voices[key];
  open = () => undefined;
  play(key: string, volume: number): void {
    heard.push(`play ${key}`);
    const tell = (what: string) => () => void heard.push(`${what} ${key}`);
    // Each call makes a new voice with the given volume. An earlier voice for the key is replaced
    // without a `stop` entry in `heard`.
    this.voices[key] = { volume, finish: tell("finish"), stop: tell("stop") };
  }
}

let choices: Map<string, string>;
let speaker: FakeSpeaker;
let audio: ClientAudio;

beforeEach(() => {
  // This must come before a test starts a delay or a fade, so that both use the simulated clock.
  vi.useFakeTimers();
  heard.length = 0;
  choices = new Map();
  speaker = new FakeSpeaker();
  audio = new ClientAudio(choices, speaker as unknown as Speaker);
});

// The delayed coin comes last because its 5 milliseconds pass only in `runAllTimers`.
// `autoDemoMode` mutes with any non-empty string, even "0", unlike the other two settings, which
// mute only with "1".
test.each([
  ["effects and music play if the player has never changed the sound settings", {}, true, true],
  ["effects and music play if the player has turned both on", { soundOff: "0", musicOff: "0" }, true, true],
  ["only music plays if the player has turned effects off", { soundOff: "1", musicOff: "0" }, false, true],
  ["only effects play if the player has turned music off", { soundOff: "0", musicOff: "1" }, true, false],
  ["neither effects nor music play in a demo that started by itself", { autoDemoMode: "0" }, false, false],
])("%s", (_, stored, effects, music) => {
  for (const [key, value] of Object.entries(stored)) choices.set(key, value);
  audio.playSound("coin");
  audio.playDelaySound("coin", 5);
  audio.playMusic("gamemusic");
  vi.runAllTimers();
  expect(heard).toEqual([
    ...(effects ? ["play coin"] : []),
    ...(music ? ["play gamemusic"] : []),
    ...(effects ? ["play coin"] : []),
  ]);
});

test("the two sounds for a hit alternate, and a hit while sound effects are off doesn't change which sound is next", () => {
  audio.playSound("hit");
  choices.set("soundOff", "1");
  audio.playSound("hit");
  choices.delete("soundOff");
  // The muted hit returned before the turn was moved on, so this one is still the second, `hit2`.
  audio.playSound("hit");
  audio.playSound("hit");
  audio.playSound("hit");
  audio.resetAlternators();
  audio.playSound("hit");
  expect(heard).toEqual(["play hit1", "play hit2", "play hit1", "play hit2", "play hit1"]);
});

test("only one music track plays at a time, and another request for the same track doesn't restart it", () => {
  audio.playMusic("gamemusic");
  audio.playMusic("gamemusic");
  // With `true`, a track that is already playing keeps going, and the request is dropped.
  audio.playMusic("cavemusic", true);
  expect(heard).toEqual(["play gamemusic"]);
  audio.playMusic("cavemusic");
  expect(heard.slice(1)).toEqual(["stop gamemusic", "play cavemusic"]);
  expect(audio.currentMusic).toBe("cavemusic");
  expect(speaker.voices.cavemusic.volume).toBe(0.35);
});

test("fadeMusic fades the music out within 2.5 seconds", () => {
  const report = vi.spyOn(console, "log").mockImplementation(() => undefined);
  audio.playMusic("gamemusic");
  audio.fadeMusic();
  audio.fadeMusic();
  expect(report).toHaveBeenCalledExactlyOnceWith("repeat fade requested on", "gamemusic");
  // The volume falls by 0.015 every 100 milliseconds. 0.35 / 0.015 is about 23.3, so it reaches 0
  // at step 24, after 2400 milliseconds. Step 25 finds 0 and stops the track.
  vi.advanceTimersByTime(2400);
  expect(speaker.voices.gamemusic.volume).toBe(0);
  expect(audio.currentMusic).toBe("gamemusic");
  vi.advanceTimersByTime(100);
  // Each request calls `finish`, even the repeated one, which starts no second fade.
  expect(heard).toEqual(["play gamemusic", "finish gamemusic", "finish gamemusic", "stop gamemusic"]);
  expect(audio.currentMusic).toBeUndefined();
  expect(vi.getTimerCount()).toBe(0);
});

test("a music track that is fading out returns to its full volume when it is requested again", () => {
  audio.playMusic("gamemusic");
  audio.fadeMusic();
  vi.advanceTimersByTime(1000);
  audio.playMusic("gamemusic");
  // This is longer than a whole fade, so a timer left over from the first one would show up as a
  // stop.
  vi.advanceTimersByTime(5000);
  expect(heard).toEqual(["play gamemusic", "finish gamemusic", "play gamemusic"]);
  expect(speaker.voices.gamemusic.volume).toBe(0.35);
});

test("music that was requested earlier starts when the sound output is turned on", () => {
  audio.playMusic("menumusic");
  heard.length = 0;
  audio.open();
  expect(heard).toEqual(["play menumusic"]);
});

test("a delayed sound plays after the given time, or after a second if that time is 0", () => {
  audio.playDelaySound("foot2", 150);
  audio.playDelaySound("foot1", 0);
  vi.advanceTimersByTime(150);
  expect(heard).toEqual(["play foot2"]);
  // 150 + 849 is 999, one millisecond short of the default delay.
  vi.advanceTimersByTime(849);
  expect(heard).toHaveLength(1);
  vi.advanceTimersByTime(1);
  expect(heard).toEqual(["play foot2", "play foot1"]);
});

test("disableSound mutes the page, and enableSound sets the page's volume to that of music", () => {
  audio.disableSound();
  expect(speaker.volume).toBe(0);
  audio.enableSound();
  expect(speaker.volume).toBe(0.35);
});
