const { SERVER_URL, FORCE_BROWSER } = import.meta.env;

/**
 * Address of the game server, from the build setting SERVER_URL. Without it, a page in a browser runs as the web
 * build, which needs no server.
 */
export const serverUrl: string | undefined = SERVER_URL || undefined;

/** True if the phone app should behave like a browser. This is only for development. See `Shell.inBrowser`. */
export const forceBrowser = FORCE_BROWSER === "true";
