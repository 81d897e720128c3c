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

// Without what their packages bring along for a browser, which would want another library.
const FirebaseAnalytics = registerPlugin<FirebaseAnalyticsPlugin>("FirebaseAnalytics");
const FirebaseAuthentication = registerPlugin<FirebaseAuthenticationPlugin>("FirebaseAuthentication");
const FirebaseCrashlytics = registerPlugin<FirebaseCrashlyticsPlugin>("FirebaseCrashlytics");

/**
 * The services of the phone's app, which alone loads this file: so it shares no code with the page. An app without
 * Firebase's settings lacks some.
 */
export async function phonePlatform(keep: typeof keepSafe): Promise<Platform> {
  await keepTokenSafe(keep);
  return {
    native: true,
    lifecycle: {
      listen: (changed) => void App.addListener("appStateChange", ({ isActive }) => changed(isActive)),
    },
    backButton: backButton(),
    minimiser: { minimise: () => unheard(App.minimizeApp()) },
    network: { connected: async () => (await Network.getStatus()).connected },
    opener: { open: (url) => unheard(Browser.open({ url })) },
    clipboard: { write: (text) => Clipboard.write({ string: text }) },
    hideSplash: () => unheard(SplashScreen.hide()),
    fullScreen: () => unheard(SystemBars.hide()),
    ...(Capacitor.isPluginAvailable("FirebaseAuthentication") && gamesAccount),
  };
}

/** What the settings of the maker's Firebase project switch on. */
const gamesAccount: Partial<Platform> = {
  analytics: { log: (name, params) => unheard(FirebaseAnalytics.logEvent({ name, params })) },
  crashReporter: { setUserId: (userId) => FirebaseCrashlytics.setUserId({ userId }) },
  signIn: {
    async signIn() {
      const { user, credential } = await Promise.race<Partial<SignInResult>>([
        FirebaseAuthentication.signInWithPlayGames(),
        // The plugin has none for who leaves the app meanwhile, though the phone may have signed them in.
        afterReturn().then(() => FirebaseAuthentication.getCurrentUser()),
      ]);
      return {
        user: { id: user?.uid, displayName: user?.displayName ?? undefined },
        credential: { idToken: credential?.idToken },
      };
    },
    signOut: () => FirebaseAuthentication.signOut(),
  },
  // The plugin has signed in to both at once.
  auth: { signIn: async () => ({ user: (await FirebaseAuthentication.getCurrentUser()).user ?? undefined }) },
};

/** How long a sign-in may still take once the player is back in the app, in milliseconds. */
const patience = 15_000;

function afterReturn(): Promise<void> {
  return new Promise((over) => {
    const listener = App.addListener("resume", async () => {
      setTimeout(over, patience);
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

/** Nobody waits for the answer, and a phone that refuses has its reasons. */
function unheard(answer: Promise<unknown>): void {
  answer.catch((reason) => console.warn(reason));
}

/** The account's token lives in the phone's key store, and never in the page's. */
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
