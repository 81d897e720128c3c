import { unbuilt } from "../../core/result";
import type { Item } from "../../item/item";
import type { Beast } from "../beast";
import type { Soul } from "../soul";
import { BeastJudgement } from "./judgement";

/** Taming, loot, hiding, and what a beast does when hurt. */
export abstract class BeastWays extends BeastJudgement {
  override canTame(this: Beast, _soul: Soul, _force?: boolean): boolean {
    return unbuilt("BeastWays.canTame");
  }
  canTameInternal(this: Beast, _soul: Soul, _force?: boolean): boolean {
    return unbuilt("BeastWays.canTameInternal");
  }
  override tame(this: Beast, _soul: Soul, _force?: boolean): 1 | undefined {
    return unbuilt("BeastWays.tame");
  }
  override tameTransition(this: Beast, _soul: Soul): void {
    unbuilt("BeastWays.tameTransition");
  }
  tameCompass(this: Beast): void {
    unbuilt("BeastWays.tameCompass");
  }
  override loot(this: Beast): Item | undefined {
    return unbuilt("BeastWays.loot");
  }
  override swatLoot(this: Beast, _item: Item): Item | undefined {
    return unbuilt("BeastWays.swatLoot");
  }
  /** 1 when the beast starts hidden on the terrain. */
  hide(this: Beast, _terrain: string): number {
    return unbuilt("BeastWays.hide");
  }
  stink(this: Beast): void {
    unbuilt("BeastWays.stink");
  }
  explode(this: Beast): void {
    unbuilt("BeastWays.explode");
  }
  override swungAtBy(this: Beast, _soul: Soul): void {
    unbuilt("BeastWays.swungAtBy");
  }
  override agitate(this: Beast): void {
    unbuilt("BeastWays.agitate");
  }
  override malign(this: Beast, _soul: Soul): void {
    unbuilt("BeastWays.malign");
  }
  override strikeHallucinate(this: Beast): 0 | 1 | undefined {
    return unbuilt("BeastWays.strikeHallucinate");
  }
  override strikeBlind(this: Beast): 0 | 1 | undefined {
    return unbuilt("BeastWays.strikeBlind");
  }
  override strikeConfused(this: Beast, _duration?: number, _skipAnimation?: boolean): 0 | 1 | undefined {
    return unbuilt("BeastWays.strikeConfused");
  }
  override strikeSleep(this: Beast, _skipAnimation?: boolean): 0 | 1 | undefined {
    return unbuilt("BeastWays.strikeSleep");
  }
  override timeSafe(this: Beast): boolean {
    return unbuilt("BeastWays.timeSafe");
  }
  override deadly(this: Beast, _terrain: string): boolean {
    return unbuilt("BeastWays.deadly");
  }
  lowOnAir(this: Beast): boolean {
    return unbuilt("BeastWays.lowOnAir");
  }
  override getAlpha(this: Beast): number {
    return unbuilt("BeastWays.getAlpha");
  }
}
