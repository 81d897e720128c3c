import type { Pos } from "../core/pos";
import { arrayRandExternal } from "../core/random";
import { DrawnPlan } from "./drawn";

/** A building that trades. */
export abstract class VendorPlan extends DrawnPlan {
  /** Walls with posters, one of them unlike the others. Only for the eye, so it uses up no counted draw. */
  protected hangPosters(letters: string): void {
    const odd = arrayRandExternal([...letters]);
    for (const letter of letters) {
      this.furnish({ [letter]: { tile: "wall", decoration: letter === odd ? "poster1" : "poster2" } });
    }
  }

  /** Marks where the map puts goods for sale and where it keeps the rest, first slot first. */
  protected markSlots(buyLetters: string, storeLetters: string): void {
    this.buy = this.letterPositions(buyLetters);
    this.store = this.letterPositions(storeLetters);
    this.buy.forEach((pos, buy) => {
      this.addDesc(pos, { buy, tileStatOverride: { buyTile: true } });
    });
    this.store.forEach((pos, store) => {
      this.addDesc(pos, { store });
    });
  }

  protected letterPositions(letters: string): Pos[] {
    return [...letters].map((letter) => this.getLetterTile(letter) as Pos);
  }
}
