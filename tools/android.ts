// Creates the Android project in android/, or updates what comes from here, such as the page, the plugins and the icon.
//   npm run android         with the version of src/globals.ts
//   npm run android -- 1    the first update of that version, because a store accepts each version number only once
import { spawnSync } from "node:child_process";
import { copyFileSync, existsSync, readdirSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import { foreground, ground, icon } from "../art/icon";
import { png } from "../art/kit/png";
import { appId } from "../capacitor.config.js";
import { globals } from "../src/globals";

/**
 * Only this command needs Node.js 22. With an older version, npx downloads Node.js 22 from the npm registry and uses
 * it.
 */
const node =
  Number.parseInt(process.versions.node, 10) < 22 ? ["--yes", "--package=node@22"] : ["--no-install"];
const { status } = spawnSync("npx", [...node, "cap", existsSync("android") ? "sync" : "add", "android"], {
  stdio: "inherit",
  shell: process.platform === "win32",
});
if (status !== 0) process.exit(1);

/** Replaces a part of a generated file. Throws if the file has no such part. */
function edit(file: string, part: RegExp, wanted: string): void {
  const text = readFileSync(`android/${file}`, "utf8");
  if (!part.test(text)) throw new Error(`android/${file} has no text that matches ${part}.`);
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
    // The generated icons have a different size for each screen density. Read the size from the PNG header.
    const side = readFileSync(file).readUInt32BE(16);
    writeFileSync(file, png(picture.enlarge(side / picture.width)));
  }
}
edit(`${resources}/values/ic_launcher_background.xml`, /#\w+/, `#${ground.toString(16)}`);

// The app starts with its icon on black. Android 12 and later draw that themselves; older versions show this picture.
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
        // Up to Android 11, any touch would otherwise show the system bars again and leave them there.
        if (Build.VERSION.SDK_INT < Build.VERSION_CODES.S) {
            WindowCompat.getInsetsController(getWindow(), getWindow().getDecorView())
                .setSystemBarsBehavior(WindowInsetsControllerCompat.BEHAVIOR_SHOW_TRANSIENT_BARS_BY_SWIPE);
        }
    }
}
`,
);

// The games account and the crash reports need this file, which contains the settings of a Firebase project.
const settings = "google-services.json";
/** The games account needs the number of the Firebase project. The build copies it from the settings to this string. */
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
