import { keepSafe } from "./store";

/**
 * What the phone offers the game. In a browser most of it is missing or stands in below; the app hands over its
 * own. Whoever uses a service that may be missing tests for it first.
 */
export interface Platform {
  /** True in the phone's app, false in a browser. */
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

/** Tells when the app comes to the foreground or leaves it. */
export interface Lifecycle {
  listen(changed: (active: boolean) => void): void;
}

/** The phone's back button: of all that listen, the highest priority gets the press. */
export interface BackButton {
  listen(priority: number, pressed: () => void): void;
}

export interface Analytics {
  log(name: string, params?: Record<string, unknown>): void;
}

/** The phone's games account. */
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

/** Whether the device is connected; no answer without the service. A phone that can't tell counts as connected. */
export async function connected(network?: Network): Promise<boolean | undefined> {
  return network?.connected().catch(() => true);
}

/** Exchanges the games account's credential for a user of the authentication service. */
export interface Auth {
  signIn(idToken: string | undefined): Promise<{ user?: unknown }>;
}

/** The services of what the page runs in. Only the phone's app loads its plugins. */
export async function findPlatform(): Promise<Platform> {
  if (!("Capacitor" in globalThis)) return browserPlatform();
  return (await import("./phone")).phonePlatform(keepSafe);
}

/** The services of a browser. */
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
