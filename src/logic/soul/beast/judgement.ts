import { unbuilt } from "../../core/result";
import type { Item } from "../../item/item";
import type { Beast } from "../beast";
import type { Soul } from "../soul";
import { BeastRecord } from "./record";

/** What a beast makes of others: enemies, likings, hatred, fear, interest. */
export abstract class BeastJudgement extends BeastRecord {
  override enemyCheck(this: Beast, _soul: Soul, _noBeg?: boolean): boolean {
    return unbuilt("BeastJudgement.enemyCheck");
  }
  likes(this: Beast, _soul: Soul): boolean {
    return unbuilt("BeastJudgement.likes");
  }
  override beggar(this: Beast, _soul: Soul): Item | undefined {
    return unbuilt("BeastJudgement.beggar");
  }
  override opportunist(this: Beast, _soul: Soul | null | undefined): boolean | undefined {
    return unbuilt("BeastJudgement.opportunist");
  }
  override naughty(this: Beast): boolean {
    return unbuilt("BeastJudgement.naughty");
  }
  override aggression(this: Beast, _soul: Soul): boolean {
    return unbuilt("BeastJudgement.aggression");
  }
  override hate(this: Beast, _soul: Soul, _noBeg?: boolean): boolean {
    return unbuilt("BeastJudgement.hate");
  }
  fear(this: Beast, _soul: Soul): boolean {
    return unbuilt("BeastJudgement.fear");
  }
  /** 0 to 4. */
  interested(this: Beast, _soul: Soul): number {
    return unbuilt("BeastJudgement.interested");
  }
  override watches(this: Beast, _soul: Soul): boolean {
    return unbuilt("BeastJudgement.watches");
  }
  override swappy(this: Beast, _soul: Soul): boolean {
    return unbuilt("BeastJudgement.swappy");
  }
  override atPeace(this: Beast): boolean {
    return unbuilt("BeastJudgement.atPeace");
  }
  override canSee(this: Beast, _soul: Soul): boolean {
    return unbuilt("BeastJudgement.canSee");
  }
  override canBump(this: Beast, _soul: Soul, _respectFriends?: boolean): 0 | 1 | 2 | undefined {
    return unbuilt("BeastJudgement.canBump");
  }
  override canSteal(this: Beast, _soul: Soul): 1 | 2 | Item | undefined {
    return unbuilt("BeastJudgement.canSteal");
  }
  override isHero(this: Beast, _orSteed?: boolean): boolean {
    return unbuilt("BeastJudgement.isHero");
  }
  willUse(this: Beast, _item: Item): boolean {
    return unbuilt("BeastJudgement.willUse");
  }
  override eatsItem(this: Beast, _item: Item): boolean {
    return unbuilt("BeastJudgement.eatsItem");
  }
  override canEat(this: Beast, _item: Item): boolean {
    return unbuilt("BeastJudgement.canEat");
  }
  covetsItem(this: Beast, _item: Item): boolean {
    return unbuilt("BeastJudgement.covetsItem");
  }
  override impressed(this: Beast): boolean {
    return unbuilt("BeastJudgement.impressed");
  }
  override canPreach(this: Beast): boolean {
    return unbuilt("BeastJudgement.canPreach");
  }
  override canBrain(this: Beast): boolean {
    return unbuilt("BeastJudgement.canBrain");
  }
  override canBully(this: Beast): boolean {
    return unbuilt("BeastJudgement.canBully");
  }
}
