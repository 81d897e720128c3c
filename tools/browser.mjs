import { existsSync } from "node:fs";
import { createRequire } from "node:module";
import { delimiter, join } from "node:path";

const { env, platform } = process;
const names = ["chromium", "chromium-browser", "google-chrome", "google-chrome-stable", "chrome"];
const ending = platform === "win32" ? ".exe" : "";
/** Paths of Chrome and Chromium on systems that don't put them on the PATH. */
const apps = [
  "/Applications/Chromium.app/Contents/MacOS/Chromium",
  "/Applications/Google Chrome.app/Contents/MacOS/Google Chrome",
  ...["ProgramFiles", "ProgramFiles(x86)", "LOCALAPPDATA"].map((folder) =>
    join(env[folder] ?? folder, "Google/Chrome/Application/chrome.exe"),
  ),
];

/** Returns the path of Playwright's own Chromium, which may not be installed. This takes half a second. */
const playwrights = () => createRequire(import.meta.url)("playwright").chromium.executablePath();

/**
 * Returns the path of the Chromium for the page tests: the one that CHROMIUM names, otherwise one that is installed
 * on this machine, otherwise Playwright's own. Returns undefined if there is none.
 */
export function findChromium() {
  if (env.CHROMIUM) return env.CHROMIUM;
  const folders = (env.PATH ?? "").split(delimiter).filter(Boolean);
  const usual = [...folders.flatMap((folder) => names.map((name) => join(folder, name + ending))), ...apps];
  return usual.find(existsSync) ?? [playwrights()].find(existsSync);
}

/**
 * Returns Playwright's launch options: no network traffic in the background and, where possible, the browser's
 * sandbox. The sandbox doesn't work for root, and some systems don't allow it for Playwright's own Chromium.
 * @param {string[]} more
 */
const options = (...more) => ({
  get executablePath() {
    return findChromium();
  },
  get chromiumSandbox() {
    return process.getuid?.() !== 0 && findChromium() !== playwrights();
  },
  args: [
    "--disable-background-networking",
    "--disable-component-update",
    "--disable-sync",
    "--disable-quic",
    "--no-first-run",
    ...more,
  ],
});
export const launchOptions = options();
/** Launch options with a graphics chip that the processor emulates. */
export const withChip = options("--use-angle=swiftshader");
