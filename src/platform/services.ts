import { keepSafe } from "./store";

/**
 * The services that the phone or the browser offers to the game. The optional ones may be missing, so check for them
 * before use.
 */
export interface Platform {
  /** True in the phone app, false in a browser. */
  native: boolean;
  lifecycle?: Lifecycle;
  backButton?: BackButton;
  minimiser?: { minimise(): void };
  analytics?: Analytics;
  signIn?: GameServices;
  crashReporter?: { setUserId(id: string): Promise<void> | void };
  network?: Network;
  auth?: Auth;
  opener: { open(address: string): void };
  clipboard?: { write(text: string): Promise<void> | void };
  hideSplash(): void;
  fullScreen(): void;
}

/** Reports when the app comes to the foreground or leaves it. */
export interface Lifecycle {
  listen(changed: (active: boolean) => void): void;
}

/** The phone's back button. Only the listener with the highest priority receives a press. */
export interface BackButton {
  listen(priority: number, pressed: () => void): void;
}

export interface Analytics {
  log(name: string, params?: Record<string, unknown>): void;
}

/** Sign-in with the phone's games account. */
export interface GameServices {
  signIn(): Promise<GamesAnswer>;
  signOut(): Promise<unknown>;
}

export interface GamesAnswer {
  user?: { id?: string; displayName?: string };
  credential?: { idToken?: string };
  error?: unknown;
}

export interface Network {
  connected(): Promise<boolean>;
}

/**
 * Returns whether the device is online, or undefined without a network service. If the phone can't tell, it counts as
 * online.
 */
export async function connected(network?: Network): Promise<boolean | undefined> {
  return network?.connected().catch(() => true);
}

/** Exchanges the games account's credential for a user of the authentication service. */
export interface Auth {
  signIn(idToken: string | undefined): Promise<{ user?: unknown }>;
}

/** Returns the services of the phone app or of the browser. Only the app loads the phone's plugins. */
export async function findPlatform(): Promise<Platform> {
  if (!("Capacitor" in globalThis)) return browserPlatform();
  return (await import("./phone")).phonePlatform(keepSafe);
}

export function browserPlatform(): Platform {
  const { clipboard } = navigator;
  return {
    native: false,
    lifecycle: {
      listen: (changed) =>
        document.addEventListener("visibilitychange", () => changed(document.visibilityState === "visible")),
    },
    network: { connected: async () => navigator.onLine },
    opener: { open: (address) => void window.open(address, "_blank", "noopener") },
    clipboard: clipboard && { write: (text) => clipboard.writeText(text) },
    hideSplash() {},
    fullScreen() {},
  };
}
