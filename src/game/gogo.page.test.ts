import { expect, test } from "vitest";
import type { ClientAudio } from "../audio/clientAudio";
import "../logic/kinds";
import { clientAudio } from "../logic/run";
import { browserPlatform } from "../platform/services";
import { gogo } from "./gogo";

test("the first film has its score in the app, which may sound before it is touched", async () => {
  localStorage.clear();
  const board = document.createElement("div");
  document.body.append(board);
  await gogo({ ...browserPlatform(), native: true }, board);
  expect((clientAudio as ClientAudio).speaker.voice("score01")).toBeDefined();
});
