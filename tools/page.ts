import { mkdtemp, rm } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { chromium, type Page } from "playwright";
import { build, preview } from "vite";
import { findChromium, launchOptions } from "./browser.mjs";

/** The built game, open in a browser window the size of a phone. */
export interface BuiltPage {
  page: Page;
  close(): Promise<void>;
}

/**
 * Builds the game and opens it. Returns undefined if this machine has no Chromium. `prepare` runs before the page
 * loads.
 */
export async function openBuiltPage(prepare?: (page: Page) => Promise<void>): Promise<BuiltPage | undefined> {
  if (!findChromium()) return undefined;
  const outDir = await mkdtemp(join(tmpdir(), "farwander-page-"));
  await build({ logLevel: "error", build: { outDir, emptyOutDir: true } });
  const server = await preview({ logLevel: "error", build: { outDir }, preview: { port: 0, open: false } });
  // Players' browsers keep a page in memory for the back button. Playwright turns that off by default, so turn it on
  // again.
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
