import type { Page } from "playwright";
import { afterAll, beforeAll, expect, test } from "vitest";
import { type BuiltPage, openBuiltPage } from "../../tools/page";
import type { MyStorage } from "../game/storage";

const [nothing, everything] = [/^$/, /./];
/** The paths that the line lets through. At first it goes away just when the page itself has come. */
let line = /^\/$/;
let page: Page;
let close: BuiltPage["close"] | undefined;

beforeAll(async () => {
  const built = await openBuiltPage(async (opening) => {
    await opening.route("**/*", (route) => {
      const { pathname } = new URL(route.request().url());
      return line.test(pathname) ? route.continue() : route.abort();
    });
  });
  ({ page, close } = built!);
});
afterAll(() => close?.());

test("a page that the line has left without its scripts waits for it, and begins", async () => {
  line = nothing;
  // It asks now and then.
  await page.waitForEvent("requestfailed", (asked) => asked.url() === page.url());
  expect(await page.title()).toBe("Farwander");
  line = everything;
  await page.waitForFunction("window.game");
});

test("a page that the browser has kept writes no more, and loads anew", async () => {
  line = everything;
  await page.evaluate("kept = true");
  await page.goto(new URL("login/", page.url()).href);
  await page.evaluate(() => localStorage.setItem("storageHistory", "456"));
  line = nothing;
  await page.goBack({ waitUntil: "commit" });
  await page.waitForFunction("window.kept");
  const moves = await page.evaluate(() => {
    const { myStorage } = window as unknown as { myStorage: MyStorage };
    myStorage.set("storageHistory", "4");
    return localStorage.getItem("storageHistory");
  });
  expect(moves).toBe("456");
  line = everything;
  await page.waitForFunction("window.game && !window.kept");
});
