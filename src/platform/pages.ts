import type { Platform } from "./services";

/** The pages outside the game to which the menus lead; "android" is the game's own in the app store. */
export type OutsidePage =
  ("twitter" | "reddit" | "android" | "youtube" | "discord") | ("press" | "team" | "terms" | "privacy");

/** Its address is a setting of the build, in VITE_PAGE_TEAM and so on. */
export function pageAddress(page: OutsidePage): string | undefined {
  return import.meta.env?.[`VITE_PAGE_${page.toUpperCase()}`];
}

/** Opens one inside the app where that can, else in a new window. Without an address nothing opens, and the answer is no. */
export function openPage(page: OutsidePage): boolean {
  const address = pageAddress(page);
  const { webbrowser } = globalThis as { webbrowser?: Platform["opener"] };
  if (address && webbrowser) webbrowser.open(address);
  else if (address) window.open(address, "_blank", "noopener");
  return !!address;
}
