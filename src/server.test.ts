import { execFileSync } from "node:child_process";
import { mkdtempSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { pathToFileURL } from "node:url";
import { build } from "vite";
import { afterAll, beforeAll, expect, test } from "vitest";
import { offlineSeedNumberList } from "./logic/core/random";
import { finishGame } from "./logic/testing/play";

const folder = mkdtempSync(join(tmpdir(), "farwander-server-"));

beforeAll(async () => {
  await build({ logLevel: "warn", build: { ssr: "src/server.ts", outDir: folder, emptyOutDir: true } });
}, 60_000);

afterAll(() => rmSync(folder, { recursive: true }));

/**
 * A script that checks games as the real server does. It runs in its own Node.js process and uses only the built
 * bundle.
 */
const server = `
  const { Engine, globals, outoutInit, outoutRun } = await import(process.argv[1]);
  const answers = JSON.parse(process.argv[2]).map(({ hero, seed, playmode, numbers, history, score, draws }) => {
    globals.global_playmode = playmode;
    const engine = new Engine();
    outoutInit(engine, hero, seed, numbers);
    return outoutRun(engine, history, score, draws);
  });
  console.log(JSON.stringify(answers));
`;

test("the built server accepts a finished game, but refuses it if one input was changed", () => {
  const start = { hero: "dwarf", seed: 21, playmode: 3 };
  const claim = finishGame(start);
  const game = { ...start, ...claim, numbers: offlineSeedNumberList(start.seed) };
  // Reverse the direction of the first step.
  const altered = claim.history.replace(/[1-46-9]/, (step) => String(10 - Number(step)));
  const games = JSON.stringify([game, { ...game, history: altered }, { ...game, hero: "nobody" }]);
  const bundle = pathToFileURL(join(folder, "server.js")).href;
  const told = execFileSync(process.execPath, ["--input-type=module", "-e", server, bundle, games], {
    encoding: "utf8",
  });
  expect(JSON.parse(told)).toEqual([
    { error: 0, data: expect.objectContaining({ score: claim.score }) },
    { error: 1 },
    { error: 1 },
  ]);
}, 60_000);
