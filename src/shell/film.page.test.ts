import { expect, test } from "vitest";
import { soundMap } from "../audio/soundMap";

test("the intro film is square and as long as its music", async () => {
  const film = document.createElement("video");
  const ready = new Promise((resolve, reject) => {
    film.onloadeddata = resolve;
    film.onerror = () => reject(new Error(film.error?.message));
  });
  Object.assign(film, { src: "/assets/video/intro.mp4", muted: true, preload: "auto" });
  await ready;
  expect([film.videoWidth, film.videoHeight]).toEqual([180, 180]);

  const score = await fetch(`/${soundMap.score01}`);
  const sound = await new OfflineAudioContext(1, 1, 48_000).decodeAudioData(await score.arrayBuffer());
  expect(Math.abs(film.duration - sound.duration)).toBeLessThan(0.1);
  // The music must not end before the picture fades out.
  const close = sound.getChannelData(0).slice(-1.5 * 48_000, -48_000);
  expect(Math.max(...close)).toBeGreaterThan(0.1);
});
