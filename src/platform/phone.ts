import { App } from "@capacitor/app";
import { Browser } from "@capacitor/browser";
import { Clipboard } from "@capacitor/clipboard";
import { Capacitor, registerPlugin, SystemBars } from "@capacitor/core";
import { Network } from "@capacitor/network";
import { SplashScreen } from "@capacitor/splash-screen";
import type { FirebaseAnalyticsPlugin } from "@capacitor-firebase/analytics";
import type { FirebaseAuthenticationPlugin, SignInResult } from "@capacitor-firebase/authentication";
import type { FirebaseCrashlyticsPlugin } from "@capacitor-firebase/crashlytics";
import { SecureStoragePlugin } from "capacitor-secure-storage-plugin";
import type { BackButton, Platform } from "./services";
import type { keepSafe } from "./store";

// Register the plugins by name. Importing the plugins' packages would also import their browser versions, which need
// another library.
const FirebaseAnalytics = registerPlugin<FirebaseAnalyticsPlugin>("FirebaseAnalytics");
const FirebaseAuthentication = registerPlugin<FirebaseAuthenticationPlugin>("FirebaseAuthentication");
const FirebaseCrashlytics = registerPlugin<FirebaseCrashlyticsPlugin>("FirebaseCrashlytics");

/**
 * Returns the services of the phone app. Only the app loads this file. It imports nothing but types from the page's
 * code, so `keepSafe` is passed as a parameter. Some services are missing if the app was built without Firebase's
 * settings.
 */
export async function phonePlatform(keep: typeof keepSafe): Promise<Platform> {
  await keepTokenSafe(keep);
  return {
    native: true,
    lifecycle: {
      listen: (changed) => void App.addListener("appStateChange", ({ isActive }) => changed(isActive)),
    },
    backButton: backButton(),
    minimiser: { minimise: () => logFailure(App.minimizeApp()) },
    network: { connected: async () => (await Network.getStatus()).connected },
    opener: { open: (url) => logFailure(Browser.open({ url })) },
    clipboard: { write: (text) => Clipboard.write({ string: text }) },
    hideSplash: () => logFailure(SplashScreen.hide()),
    fullScreen: () => logFailure(SystemBars.hide()),
    ...(Capacitor.isPluginAvailable("FirebaseAuthentication") && gamesAccount),
  };
}

/** The services that need the settings of a Firebase project. */
const gamesAccount: Partial<Platform> = {
  analytics: { log: (name, params) => logFailure(FirebaseAnalytics.logEvent({ name, params })) },
  crashReporter: { setUserId: (userId) => FirebaseCrashlytics.setUserId({ userId }) },
  signIn: {
    async signIn() {
      const { user, credential } = await Promise.race<Partial<SignInResult>>([
        FirebaseAuthentication.signInWithPlayGames(),
        // If the player leaves the app during the sign-in, the plugin may never answer, even if the sign-in has worked.
        // So wait a while after the player's return, and then ask for the current user.
        afterReturn().then(() => FirebaseAuthentication.getCurrentUser()),
      ]);
      return {
        user: { id: user?.uid, displayName: user?.displayName ?? undefined },
        credential: { idToken: credential?.idToken },
      };
    },
    signOut: () => FirebaseAuthentication.signOut(),
  },
  // The plugin signs in to the games account and to Firebase together, so only the user has to be returned here.
  auth: { signIn: async () => ({ user: (await FirebaseAuthentication.getCurrentUser()).user ?? undefined }) },
};

/** How long a sign-in may still take after the player has returned to the app, in milliseconds. */
const signInGrace = 15_000;

function afterReturn(): Promise<void> {
  return new Promise((over) => {
    const listener = App.addListener("resume", async () => {
      setTimeout(over, signInGrace);
      (await listener).remove();
    });
  });
}

function backButton(): BackButton {
  const listeners: { priority: number; pressed: () => void }[] = [];
  App.addListener("backButton", () => listeners[0]?.pressed());
  return {
    listen(priority, pressed) {
      listeners.push({ priority, pressed });
      listeners.sort((one, other) => other.priority - one.priority);
    },
  };
}

/** Logs the error if a call fails. Use this for calls whose result isn't needed. */
function logFailure(answer: Promise<unknown>): void {
  answer.catch((reason) => console.warn(reason));
}

/** Keeps the account's token in the phone's key store instead of the page's store. */
async function keepTokenSafe(keep: typeof keepSafe): Promise<void> {
  const key = "jwtToken";
  const kept = await SecureStoragePlugin.get({ key }).catch(() => undefined);
  let last: Promise<unknown> = Promise.resolve();
  keep(key, kept?.value, (value) => {
    const write = () =>
      value === undefined ? SecureStoragePlugin.remove({ key }) : SecureStoragePlugin.set({ key, value });
    last = last.then(write).catch((reason) => console.warn(reason));
  });
}
