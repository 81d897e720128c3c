import { expect, test } from "vitest";
import type { ClientAudio } from "../audio/clientAudio";
import "../logic/kinds";
import { clientAudio } from "../logic/run";
import { browserPlatform } from "../platform/services";
import { gogo } from "./gogo";

test("the first film has music in the app, which may play sounds before the first touch", async () => {
  localStorage.clear();
  const board = document.createElement("div");
  document.body.append(board);
  await gogo({ ...browserPlatform(), native: true }, board);
  expect((clientAudio as ClientAudio).speaker.voice("score01")).toBeDefined();
});
