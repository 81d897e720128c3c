import type { Platform } from "./services";

/** The pages outside the game to which the menus lead; "android" is the game's own in the app store. */
export type OutsidePage =
  ("twitter" | "reddit" | "android" | "youtube" | "discord") | ("press" | "team" | "terms" | "privacy");

/**
 * Opens one inside the app where that can, else in a new window. Its address is a setting of the build, in
 * VITE_PAGE_TEAM and so on. Without one nothing opens, and the answer is no.
 */
export function openPage(page: OutsidePage): boolean {
  const address: string | undefined = import.meta.env?.[`VITE_PAGE_${page.toUpperCase()}`];
  const { webbrowser } = globalThis as { webbrowser?: Platform["opener"] };
  if (address && webbrowser) webbrowser.open(address);
  else if (address) window.open(address, "_blank", "noopener");
  return !!address;
}
