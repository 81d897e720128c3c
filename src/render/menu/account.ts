import { heroMedalCount } from "../../award/medals";
import type { Roster } from "../../events";
import { globals } from "../../globals";
import type { UserProfile } from "../../platform/account";
import { DeviceStorage, wholeNumber } from "../../platform/storage";

/** The data that the game keeps on the device, such as settings and the choices for the next game. */
export const storage = new DeviceStorage();

/**
 * Returns the records of the account. They are undefined if the player is signed out, even if the device still stores
 * some.
 */
export function readAccount() {
  const signedIn = storage.checkLogin();
  return {
    signedIn,
    profile: signedIn ? storage.getJson("userProfile") : undefined,
    /**
     * `heroes`, `items` and `beasts` contain the totals of each type. Their key "all" has the totals of the whole
     * account.
     */
    heroes: signedIn ? storage.getJson("userHero")?.heroes : undefined,
    items: signedIn ? storage.getJson("userItem")?.items : undefined,
    beasts: signedIn ? storage.getJson("userBeast")?.beasts : undefined,
  };
}

export type Account = ReturnType<typeof readAccount>;

/** Sets the difficulty of the next game, and whether it is a story or a tutorial. */
export function chooseGame(playmode: number, { story = false, tutorial = false } = {}): void {
  globals.global_playmode = playmode;
  globals.global_storymode = story ? 1 : 0;
  if (tutorial) storage.set("tutorial", 1);
  else storage.remove("tutorial");
}

/**
 * Returns the player's medal level for a hero, beast or item. For a hero it is the number of medals, up to 4. For a
 * beast or an item it is the level of the best medal, up to 3. Without a profile, the medals of the player's first
 * game count.
 */
export function getMedalLevel(profile: UserProfile | undefined, roster: Roster, pick: string): number {
  if (!profile) return firstMedalLevel(roster, pick);
  const { hero, beasts, items } = profile.medals ?? {};
  if (roster === "hero") {
    const medals = hero?.[pick];
    return medals ? heroMedalCount(pick, medals) : 0;
  }
  const { bronze, silver, gold } = (roster === "beast" ? beasts : items)?.[pick] ?? {};
  return gold ? 3 : silver ? 2 : bronze ? 1 : 0;
}

function firstMedalLevel(roster: Roster, pick: string): number {
  const beast = storage.get("tutorialBeast");
  const item = storage.get("tutorialItem");
  if (roster === "hero") {
    const won: Record<string, unknown> = { human: true, halfling: beast || item, dwarf: item, orc: beast };
    return won[pick] ? 1 : 0;
  }
  return pick === (roster === "beast" ? beast : item) ? wholeNumber(storage.get("tutorialLevel"), 2) : 0;
}
