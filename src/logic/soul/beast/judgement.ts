import { aquaticSoul } from "../../core/habits";
import { lovers } from "../../core/helpers";
import type { Item } from "../../item/item";
import { player, plot } from "../../run";
import type { Soul } from "../soul";
import { BeastRecord } from "./record";

/**
 * A beast's attitude to other souls and to items: whom it likes, hates or fears, and what interests it. None of these
 * methods changes anything in the game.
 */
export abstract class BeastJudgement extends BeastRecord {
  /**
   * Whether the beast considers the soul a possible enemy. Friends of the beast aren't enemies, nor are souls that it
   * begs for food.
   */
  override enemyCheck(soul: Soul, noBeg?: boolean): boolean {
    if (this.own.brainless) return false;
    if (this.own.tame && (soul.isHero() || soul.own.tame || soul.own.domesticated)) return false;
    return !this.likes(soul) && (!!noBeg || !this.beggar(soul));
  }

  likes(soul: Soul): boolean {
    return this.own.likes === soul.id;
  }

  override beggar(soul: Soul): Item | undefined {
    if (this.heroHit && soul.isHero()) return undefined;
    const food = soul.feedThem(this);
    if (!food || soul.stat("loner") || soul.hate(this)) return undefined;
    return soul.stat("charming") || this.stat("beggar") || food.stat("beg") ? food : undefined;
  }

  /**
   * Whether an `opportunist` wants to attack the soul now, because the soul carries food or has lost at least half of
   * its hearts.
   */
  override opportunist(soul: Soul | null | undefined): boolean | undefined {
    if (!soul) return undefined;
    const chance = this.own.opportunist;
    if (!chance) return false;
    if (chance === "food") return !!soul.feedThem(this);
    return chance === "weak" && (soul.stat("hpMax") ?? 0) / 2 >= soul.hp - 0.1;
  }

  /** Whether the beast is a thief that still carries its loot. */
  override naughty(): boolean {
    return !!this.own.steal && this.laden();
  }

  override aggression(soul: Soul): boolean {
    if (this.enraged) return this.enemyCheck(soul);
    if (soul.isHero()) {
      if (this.own.domesticated || this.naughty()) return false;
      if (this.own.aggressive) return this.enemyCheck(soul);
    }
    return !!(this.own.reactionary || this.own.aggression) && this.hate(soul);
  }

  override hate(soul: Soul, noBeg?: boolean): boolean {
    if (!hasGrudge(this, soul, noBeg)) return false;
    const attack = this.own.attack;
    if (attack !== undefined && attack <= 0 && !this.own.aggressive) return false;
    if (!this.enemyCheck(soul, noBeg)) return false;
    // Water creatures don't hate souls on land that they can't reach.
    return soul.tile?.type === "water" || !aquaticSoul(this.type, true) || canHarm(this, soul);
  }

  fear(soul: Soul): boolean {
    if (!this.enemyCheck(soul)) return false;
    if (soul.own.immortal) return true;
    if (this.tile?.type !== "water" && aquaticSoul(soul.type, true) && !canHarm(soul, this)) return false;
    if (this.quest === "labyrinth") return false;

    const fears = this.own.fear;
    if (fears?.[soul.type]) return true;
    const human = !!this.own.human;
    if ((this.own.size ?? 0) >= 2) {
      if (soul.feared() && !this.aggression(soul) && !this.opportunist(soul)) return true;
      if (!human && !this.own.sightless && soul.hasItem("mirror")) return true;
    }
    if (human && eatsPeople(soul)) return true;
    if (soul.stat("gross") && this.own.maneater) return true;
    if (soul.isHero() && this.naughty()) return true;
    if (soul.same(this.aggressor) && this.fearsAttacker(soul)) return true;
    const { steed } = soul;
    return !!steed && (!!fears?.[steed.type] || (human && eatsPeople(steed)));
  }

  private fearsAttacker(soul: Soul): boolean {
    if (this.stat("coward")) return true;
    if (soul.isHero()) return !this.own.aggressive && !this.hate(soul);
    return !canHarm(this, soul);
  }

  /**
   * Returns how much the soul interests the beast: 4 for a soul that it likes or that an `opportunist` wants to
   * attack, 3 for a soul that it hates, 2 for a soul that it begs for food, 1 for the hero as its enemy or master, 0
   * for all others.
   */
  interested(soul: Soul): number {
    if (this.opportunist(soul) || this.likes(soul)) return 4;
    if (this.beggar(soul)) return 2;
    if (!soul.isHero()) return (this.own.attack ?? 0) > 0 && this.hate(soul) ? 3 : 0;
    // A tamed thief follows the hero, to whom it brings its loot.
    if (this.own.tame) return this.stat("independent") ? 0 : 1;
    return !this.naughty() && this.aggression(soul) ? 1 : 0;
  }

  override watches(soul: Soul): boolean {
    if (soul.isHero() && this.own.tame) return false;
    return this.aggression(soul) || this.fear(soul);
  }

  override swappy(soul: Soul): boolean {
    if (this.opportunist(soul)) return false;
    if (this.stat("swapMaster") && soul.stat("swapSlave")) return true;
    if (this.own.tame) {
      if (soul.isHero()) return true;
      if (soul.own.tame) {
        if (soul.stat("priorityMove")) return false;
        if (this.stat("priorityMove")) return true;
      }
    }
    return super.swappy(soul);
  }

  /** Whether a peaceful hero leaves this beast alone. */
  override atPeace(): boolean {
    if (this.hitHero || this.own.tame || this.stat("friend")) return false;
    if (this.own.inert || this.own.brainless || this.stat("questKill")) return false;
    return (this.own.size as number) >= (player.own.size as number);
  }

  /** Whether the beast can see the soul. Beasts see only their neighbours. */
  override canSee(soul: Soul): boolean {
    if (!lovers(this, soul) || !this.tile || !soul.tile) return false;
    return !this.incapacitated() && !this.isBlind() && super.canSee(soul);
  }

  override canBump(soul: Soul, respectFriends?: boolean): 0 | 1 | 2 | undefined {
    const bump = super.canBump(soul, respectFriends);
    return !bump && this.isHero(true) ? player.canBump(soul, respectFriends) : bump;
  }

  /** Beasts steal only from the hero, and only while they carry no item. */
  override canSteal(soul: Soul): 1 | 2 | Item | undefined {
    return soul.isHero() && !this.holdsItem() ? super.canSteal(soul) : undefined;
  }

  override isHero(orSteed?: boolean): boolean {
    return !!orSteed && this.same(player.steed);
  }

  /** Whether the beast uses this item. It eats food, and an `annoying` beast also uses tempting items. */
  willUse(item: Item): boolean {
    return this.eatsItem(item) || !!(this.stat("annoying") && item.stat("tempting"));
  }

  override eatsItem(item: Item): boolean {
    const { type } = item;
    if (type === "gold" && plot.getActiveQuest() === "gauntlet") return false;
    if (type === "bucket of water" && this.overheating(-1)) return true;
    return !!(this.own.eats?.[type] || this.own.eatsCategories?.[item.stat("category") as string]);
  }

  override canEat(item: Item): boolean {
    return this.eatsItem(item) && super.canEat(item);
  }

  /** Whether the beast likes to sit on this item. */
  covetsItem(item: Item): boolean {
    return !!this.stat("covet")?.[item.type];
  }

  /** Whether the hero impresses the beast so much that it becomes tame at first sight. */
  override impressed(): boolean {
    if (this.type === "robber" && player.subtype === "thief" && plot.robCount >= 3) return true;
    return !!this.own.human && !!player.hasItem("shades");
  }

  override canPreach(): boolean {
    return !!this.own.tame && !!this.stat("canPreach") && super.canPreach();
  }

  override canBrain(): boolean {
    return !!this.own.tame && !!this.stat("canBrain") && super.canBrain();
  }

  override canBully(): boolean {
    return !!this.stat("canBully") && super.canBully();
  }
}

/** Whether the beast has a reason to hate the soul. Other rules can still prevent it. */
function hasGrudge(beast: BeastJudgement, soul: Soul, noBeg?: boolean): boolean {
  if (beast.own.hate?.[soul.type]) return true;
  if (soul.isHero()) {
    if ((noBeg || beast.own.aggressive) && soul.hated(beast)) return true;
    if (beast.stat("crazy") && player.kills[beast.type] >= 2) return true;
  } else if ((beast.own.maneater && soul.own.human) || soul.hated(beast)) return true;
  return !!(beast.own.grumpy && soul.stat("annoying"));
}

function canHarm(attacker: Soul, victim: Soul): boolean {
  return attacker.canAttack(victim) || !!attacker.swat(victim);
}

function eatsPeople(soul: Soul): boolean {
  return !!(soul.own.maneater || soul.stat("manfear"));
}
