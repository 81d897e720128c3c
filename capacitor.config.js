import { existsSync, readFileSync } from "node:fs";

const { dependencies } = JSON.parse(readFileSync("package.json", "utf8"));
/** Without the settings of its maker's Firebase project the app has no games account, and reports nothing. */
const settings = existsSync("google-services.json");

export const appId = "com.farwander.app";
export const appName = "Farwander";
export const webDir = "dist";
export const backgroundColor = "#000000";
export const includePlugins = Object.keys(dependencies).filter(
  (name) => settings || !name.startsWith("@capacitor-firebase/"),
);
export const plugins = {
  // The page hides it as soon as there is something else to see.
  SplashScreen: { launchAutoHide: false, backgroundColor },
  FirebaseAuthentication: { providers: ["playgames.google.com"] },
};
