import { expect, test } from "vitest";
import type { ClientAudio } from "../audio/clientAudio";
import "../logic/kinds";
import { clientAudio } from "../logic/run";
import { browserPlatform } from "../platform/services";
import { gogo } from "./gogo";

test("in the app, the opening film has music even before the player touches the screen", async () => {
  localStorage.clear();
  const board = document.createElement("div");
  document.body.append(board);
  await gogo({ ...browserPlatform(), native: true }, board);
  expect((clientAudio as ClientAudio).speaker.voice("score01")).toBeDefined();
});
