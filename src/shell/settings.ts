const { SERVER_URL, FORCE_BROWSER } = import.meta.env;

/** The game server's address, a setting of the build. Without one a page in a browser is the web build. */
export const serverUrl: string | undefined = SERVER_URL || undefined;

/** Whether the phone's app plays by the rules of a browser: for those who work on it. */
export const forceBrowser = FORCE_BROWSER === "true";
