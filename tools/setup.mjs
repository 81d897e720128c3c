// Installs what a fresh clone is missing: the npm packages and, with --browser, a Chromium for the page tests.
import { spawnSync } from "node:child_process";
import { existsSync, readFileSync } from "node:fs";
import { findChromium } from "./browser.mjs";

/** @param {string} command @param {string[]} args */
const run = (command, ...args) =>
  spawnSync(command, args, { stdio: "inherit", shell: process.platform === "win32" }).status === 0;

/** @param {string} path @returns {Record<string, { version?: string, optional?: boolean }>} */
const packages = (path) => (existsSync(path) ? JSON.parse(readFileSync(path, "utf8")).packages : {});

const installed = packages("node_modules/.package-lock.json");
const complete = Object.entries(packages("package-lock.json")).every(
  ([path, { version, optional }]) => !path || optional || installed[path]?.version === version,
);
// `--loglevel=error` hides a warning about a package that needs a newer Node.js. tools/android.ts provides that
// version.
if (!complete && !run("npm", "ci", "--include=dev", "--loglevel=error")) {
  console.error("The npm packages couldn't be installed. See the error of npm above.");
  process.exit(1);
}

if (process.argv.includes("--browser") && !ready()) {
  if (!process.env.CHROMIUM) install();
  if (!ready()) {
    const command =
      process.platform === "win32"
        ? 'cmd /c "set CHROMIUM=C:\\path\\to\\chrome.exe&& npm test"'
        : "CHROMIUM=/path/to/chromium npm test";
    console.error(
      `The page tests need a working Chromium. Install Chrome, or set the path of a Chromium: ${command}`,
    );
    process.exit(1);
  }
}

/**
 * Returns true if there is a Chromium that starts. Playwright's own may lack system libraries, which only root can
 * install. On Windows no libraries are missing, and `--version` would open a window, so it isn't started there.
 */
function ready() {
  const chromium = findChromium();
  return !!chromium && (process.platform === "win32" || spawnSync(chromium, ["--version"]).status === 0);
}

function install() {
  console.log("No working Chromium found. Installing one for the page tests.");
  if (run("npx", "--no-install", "playwright", "install", "--no-shell", "chromium") && ready()) return;
  console.log("Playwright's Chromium can't be used here. Trying this system's package manager.");
  process.env.DEBIAN_FRONTEND = "noninteractive";
  const asRoot = process.getuid?.() === 0 ? [] : ["sudo"];
  /** @type {Record<string, string[][]>} */
  const managers = {
    "apt-get": [
      [...asRoot, "apt-get", "update"],
      [...asRoot, "apt-get", "install", "-y", "chromium"],
    ],
    dnf: [[...asRoot, "dnf", "install", "-y", "chromium"]],
    brew: [["brew", "install", "--cask", "chromium"]],
  };
  const manager = Object.keys(managers).find((name) => spawnSync(name, ["--version"]).status === 0);
  for (const [command, ...args] of manager ? managers[manager] : []) run(command, ...args);
}
