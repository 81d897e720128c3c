import { existsSync } from "node:fs";
import { createRequire } from "node:module";
import { delimiter, join } from "node:path";

const { env, platform } = process;
const names = ["chromium", "chromium-browser", "google-chrome", "google-chrome-stable", "chrome"];
const ending = platform === "win32" ? ".exe" : "";
/** Where systems that keep it off the PATH have it. */
const apps = [
  "/Applications/Chromium.app/Contents/MacOS/Chromium",
  "/Applications/Google Chrome.app/Contents/MacOS/Google Chrome",
  ...["ProgramFiles", "ProgramFiles(x86)", "LOCALAPPDATA"].map((folder) =>
    join(env[folder] ?? folder, "Google/Chrome/Application/chrome.exe"),
  ),
];

/** Where Playwright's own lies, if it is installed. To ask takes half a second. */
const playwrights = () => createRequire(import.meta.url)("playwright").chromium.executablePath();

/** The Chromium for the page's tests: the one that CHROMIUM names, else one that the machine has, else Playwright's. */
export function findChromium() {
  if (env.CHROMIUM) return env.CHROMIUM;
  const folders = (env.PATH ?? "").split(delimiter).filter(Boolean);
  const usual = [...folders.flatMap((folder) => names.map((name) => join(folder, name + ending))), ...apps];
  return usual.find(existsSync) ?? [playwrights()].find(existsSync);
}

/**
 * How Playwright starts it: silent towards the network, and with its sandbox wherever that works. That is not as root,
 * and not in Playwright's own, to which some systems refuse it.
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
/** The same with a graphics chip, as players have one. The processor plays it. */
export const withChip = options("--use-angle=swiftshader");
