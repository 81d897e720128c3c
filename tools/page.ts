import { mkdtemp, rm } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { chromium, type Page } from "playwright";
import { build, preview } from "vite";
import { findChromium, launchOptions } from "./browser.mjs";

/** The page as a player gets it: built afresh into a folder of its own, and open on a phone. */
export interface BuiltPage {
  page: Page;
  close(): Promise<void>;
}

/** Opens the game, if this machine has a browser to open it with. `prepare` runs before anything has loaded. */
export async function openBuiltPage(prepare?: (page: Page) => Promise<void>): Promise<BuiltPage | undefined> {
  if (!findChromium()) return undefined;
  const outDir = await mkdtemp(join(tmpdir(), "farwander-page-"));
  await build({ logLevel: "error", build: { outDir, emptyOutDir: true } });
  const server = await preview({ logLevel: "error", build: { outDir }, preview: { port: 0, open: false } });
  // Players have a way back to a page that their browser has kept.
  const browser = await chromium.launch({
    ...launchOptions,
    ignoreDefaultArgs: ["--disable-back-forward-cache"],
  });
  const page = await browser.newPage({ viewport: { width: 412, height: 915 }, hasTouch: true });
  await prepare?.(page);
  await page.goto(server.resolvedUrls?.local[0] ?? "");
  return {
    page,
    async close() {
      await browser.close();
      await server.close();
      await rm(outDir, { recursive: true });
    },
  };
}
