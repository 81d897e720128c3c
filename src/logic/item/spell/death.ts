import type { TrapName } from "../../../data/trapdata";
import { shuffle } from "../../core/random";
import { log } from "../../run";
import type { Soul } from "../../soul/soul";
import { changeTrap, charm, showIcon, showNoEffectIfSeen } from "../effects";
import { Item } from "../item";

const deeper: Partial<Record<TrapName, TrapName>> = { hole: "spike_pit", spike_pit: "spike_pit_poison" };

/** Kills the neighbours and puts spikes into pits. A weak spell kills only one neighbour. */
Item.cast.death = (pos, map, caster, weak, jesterGood) => {
  map.massChangeArea(pos, "death", caster);
  const tiles = map.getAdjacentTiles(pos);
  const victims: Soul[] = [];
  for (const tile of tiles) {
    const soul = tile.getSoul();
    if (soul && !soul.isNpc() && !soul.stat("inert")) victims.push(soul);
    const pit = !jesterGood && tile.trap && deeper[tile.trap.type];
    if (pit) changeTrap(tile, pit);
  }

  let killed = false;
  for (const soul of shuffle(victims, "death spell")) {
    if (jesterGood) log.minorCutkey("jester_spell_death_good");
    if (weak && killed) showNoEffectIfSeen(soul);
    else if (soul.stat("immortal")) soul.setStun(1);
    else if (jesterGood) charm(soul, caster);
    else {
      showIcon(soul, "skull", "poison");
      soul.killDesc = "A death spell hit you.";
      map.choir.killSoul(soul, caster, true);
      killed = true;
    }
  }
  // This loop checks the last tile several times, and never the others. That is part of the rules, so changing it
  // needs a new `global_version`.
  for (const _ of tiles) tiles[tiles.length - 1].check("death", caster);
};
