// Lays out the phone's project in android/, or renews what comes from here: the page, the plugins and the icon.
//   npm run android         with the version of src/globals.ts
//   npm run android -- 1    its first update: a store takes each number once
import { spawnSync } from "node:child_process";
import { copyFileSync, existsSync, readdirSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import { foreground, ground, icon } from "../art/icon";
import { png } from "../art/kit/png";
import { appId } from "../capacitor.config.js";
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

const resources = "app/src/main/res";
for (const path of readdirSync(`android/${resources}`, { recursive: true, encoding: "utf8" })) {
  const file = `android/${resources}/${path}`;
  if (path.endsWith("splash.png")) rmSync(file);
  else if (path.endsWith(".png")) {
    const picture = path.includes("foreground") ? foreground : icon;
    // Each kind of display has its size.
    const side = readFileSync(file).readUInt32BE(16);
    writeFileSync(file, png(picture.enlarge(side / picture.width)));
  }
}
edit(`${resources}/values/ic_launcher_background.xml`, /#\w+/, `#${ground.toString(16)}`);

// The app opens with its icon on black. Since Android 12 the phone sees to that, up to then this picture.
writeFileSync(
  `android/${resources}/drawable/splash.xml`,
  `<?xml version="1.0" encoding="utf-8"?>
<layer-list xmlns:android="http://schemas.android.com/apk/res/android">
    <item android:drawable="@android:color/black" />
    <item android:drawable="@mipmap/ic_launcher" android:gravity="center" />
</layer-list>
`,
);
edit(
  `${resources}/values/styles.xml`,
  /(.*@drawable\/splash.*)(\n.*windowSplashScreenBackground.*)?/,
  '$1\n        <item name="windowSplashScreenBackground">@android:color/black</item>',
);

writeFileSync(
  `android/app/src/main/java/${appId.replaceAll(".", "/")}/MainActivity.java`,
  `package ${appId};

import android.os.Build;
import android.os.Bundle;
import androidx.core.view.WindowCompat;
import androidx.core.view.WindowInsetsControllerCompat;
import com.getcapacitor.BridgeActivity;

public class MainActivity extends BridgeActivity {

    @Override
    protected void onCreate(Bundle savedInstanceState) {
        super.onCreate(savedInstanceState);
        // Up to Android 11 any touch would bring the system's bars back, and for good.
        if (Build.VERSION.SDK_INT < Build.VERSION_CODES.S) {
            WindowCompat.getInsetsController(getWindow(), getWindow().getDecorView())
                .setSystemBarsBehavior(WindowInsetsControllerCompat.BEHAVIOR_SHOW_TRANSIENT_BARS_BY_SWIPE);
        }
    }
}
`,
);

// The games account and the crash reports, if the settings of their Firebase project are here.
const settings = "google-services.json";
/** The games account asks for the number of that project, which the settings bring along under this name. */
const project =
  '<meta-data android:name="com.google.android.gms.games.APP_ID" android:value="@string/gcm_defaultSenderId" />';
edit(
  "app/src/main/AndroidManifest.xml",
  /(<application[^>]*>)(\n.*games\.APP_ID.*)?/,
  existsSync(settings) ? `$1\n        ${project}` : "$1",
);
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
