import { existsSync, readFileSync } from "node:fs";

const { dependencies } = JSON.parse(readFileSync("package.json", "utf8"));
/**
 * True if there are settings for a Firebase project. Without them the app has no games account and no crash reports.
 */
const settings = existsSync("google-services.json");

export const appId = "com.farwander.app";
export const appName = "Farwander";
export const webDir = "dist";
export const backgroundColor = "#000000";
export const includePlugins = Object.keys(dependencies).filter(
  (name) => settings || !name.startsWith("@capacitor-firebase/"),
);
export const plugins = {
  // The page hides the splash screen itself, as soon as it has something to show.
  SplashScreen: { launchAutoHide: false, backgroundColor },
  FirebaseAuthentication: { providers: ["playgames.google.com"] },
};
