import type { Pos } from "../core/pos";
import type { Habitat } from "../map/habitat";
import { ShopHabitat } from "../map/shop";
import { player } from "../run";
import { Plan } from "./plan";
import { VendorPlan } from "./vendor";

/** A shop with slots for three goods and a storeroom. `ShopHabitat` chooses the goods. */
export class ShopPlan extends VendorPlan {
  override buySlots = 3;
  override storeSlots = 3;
  override buy: Pos[] = [];
  override store: Pos[] = [];

  override init(): Habitat {
    this.layOut([
      ":::::::::::",
      ":::::::::::",
      "::#######::",
      "::#XA!B1#::",
      "::&Y.r.2&::",
      "::#Z~<$3#::",
      "::##&:&##::",
      ":::::::::::",
      ":::::::::::",
    ]);
    this.describeLetters({
      A: { tile: "sign", text: "STOREROOM" },
      B: { tile: "floor" },
      XYZ: { tile: "floor" },
      "123": { tile: "tiles" },
      r: { tile: "floor", decoration: "rug" },
    });
    if (!player.stat("terrifying")) this.describeLetters({ B: { soul: "shopkeeper" } });
    this.hangPosters("~!$");
    this.markSlots("123", "XYZ");
    this.addWindows();
    return new ShopHabitat(this);
  }
}
Plan.kinds.map_shop = ShopPlan;
