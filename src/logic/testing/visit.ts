import type { MapName } from "../../data/maps";
import "../kinds";
import { origin, Pos } from "../core/pos";
import { offlineSeedNumberList } from "../core/random";
import type { Result } from "../core/result";
import { Engine } from "../engine/engine";
import type { VendorHabitat } from "../map/vendor";
import { player, world } from "../run";

/** A real game in which the hero stands in front of a store. It records what the shopkeeper says. */
export class Visit<Store extends VendorHabitat = VendorHabitat> {
  readonly engine = new Engine();
  readonly store: Store;
  readonly said: string[] = [];

  constructor(type: MapName, hero = "human", seed = 3) {
    this.engine.init(hero, seed, offlineSeedNumberList(seed));
    this.store = this.open(type);
  }

  /** Creates a store and puts its entrance on the hero's square. */
  open(type: MapName): Store {
    const { map, tile, pos } = player;
    const store = world.createMap(type, null, { parentMap: map, parentPos: pos }) as Store;
    tile.portal = { pos: origin, map: store };
    const door = store.getTile(origin);
    if (door) door.portal = { pos, map };
    const keeper = store.getVendor();
    const say = keeper?.saySaykey;
    if (keeper && say) {
      keeper.saySaykey = (saykey, override) => {
        if (saykey) this.said.push(saykey);
        return say.call(keeper, saykey, override);
      };
    }
    return store;
  }

  /**
   * Moves the hero one step towards each of these places in turn: a square, a letter in the store's plan, or "here",
   * which taps the hero. Returns the result of the last step.
   */
  go(...places: (string | [row: number, column: number])[]): Result {
    let result: Result = 0;
    for (const to of places) {
      const { plan } = this.store;
      const pos = to === "here" ? player.pos : typeof to === "string" ? plan.letterPos(to) : new Pos(...to);
      const { x, y } = pos.diff(player.pos);
      result = this.engine.movePlayer(Math.sign(x), Math.sign(y));
      for (const _ of this.engine.follow(result));
    }
    return result;
  }

  /** Returns what the shopkeeper has said since the last call. */
  takeSpeeches(): string[] {
    return this.said.splice(0);
  }
}
