// Lays out the phone's project in android/, or renews what comes from here: the page and the plugins.
//   npm run android         with the version of src/globals.ts
//   npm run android -- 1    its first update: a store takes each number once
import { spawnSync } from "node:child_process";
import { copyFileSync, existsSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import { globals } from "../src/globals";

/** The one command here that wants Node.js 22: an older machine borrows it from the registry. */
const node =
  Number.parseInt(process.versions.node, 10) < 22 ? ["--yes", "--package=node@22"] : ["--no-install"];
const { status } = spawnSync("npx", [...node, "cap", existsSync("android") ? "sync" : "add", "android"], {
  stdio: "inherit",
  shell: process.platform === "win32",
});
if (status !== 0) process.exit(1);

/** Changes a part of the generated project, or says that it is no longer there. */
function edit(file: string, part: RegExp, wanted: string): void {
  const text = readFileSync(`android/${file}`, "utf8");
  if (!part.test(text)) throw new Error(`android/${file} has nothing like ${part}.`);
  writeFileSync(`android/${file}`, text.replace(part, wanted));
}

const version = `${globals.global_version}.${process.argv[2] ?? 0}`;
const [major, minor, patch] = version.split(".").map(Number);
edit("app/build.gradle", /versionCode .*/, `versionCode ${major * 10_000 + minor * 100 + patch}`);
edit("app/build.gradle", /versionName .*/, `versionName "${version}"`);

// The games account and the crash reports, if the settings of their Firebase project are here.
const settings = "google-services.json";
if (existsSync(settings)) {
  copyFileSync(settings, `android/app/${settings}`);
  edit("variables.gradle", /ext \{(\n.*rgcfa.*)?/, "ext {\n    rgcfaIncludeGoogle = true");
  edit(
    "build.gradle",
    /(.*com\.google\.gms:google-services.*)(\n.*crashlytics.*)?/,
    "$1\n        classpath 'com.google.firebase:firebase-crashlytics-gradle:3.0.2'",
  );
  edit(
    "app/build.gradle",
    /(.*'com\.google\.gms\.google-services')(\n.*crashlytics.*)?/,
    "$1\n        apply plugin: 'com.google.firebase.crashlytics'",
  );
} else rmSync(`android/app/${settings}`, { force: true });
