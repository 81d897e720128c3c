import type { Pos } from "../../core/pos";
import { unbuilt } from "../../core/result";
import type { Hero } from "../hero";
import { HeroSenses } from "./senses";

/** The hero's picture, states, icons and music. */
export abstract class HeroLooks extends HeroSenses {
  resetImage(this: Hero): void {
    unbuilt("HeroLooks.resetImage");
  }
  outdatedImage(this: Hero): boolean {
    return unbuilt("HeroLooks.outdatedImage");
  }
  override getImage(this: Hero): string {
    return unbuilt("HeroLooks.getImage");
  }
  override getImageInternal(this: Hero, _playerOnly?: boolean): string {
    return unbuilt("HeroLooks.getImageInternal");
  }
  override canAnimate(this: Hero): boolean {
    return unbuilt("HeroLooks.canAnimate");
  }
  applyStruggleDirectionNextState(this: Hero): void {
    unbuilt("HeroLooks.applyStruggleDirectionNextState");
  }
  override getState(this: Hero): string | string[] | null {
    return unbuilt("HeroLooks.getState");
  }
  override getFramerate(this: Hero): number {
    return unbuilt("HeroLooks.getFramerate");
  }
  override getPropFramerate(this: Hero): number {
    return unbuilt("HeroLooks.getPropFramerate");
  }
  override getAlpha(this: Hero): number {
    return unbuilt("HeroLooks.getAlpha");
  }
  override getInAttack(this: Hero): string {
    return unbuilt("HeroLooks.getInAttack");
  }
  override getOutAttack(this: Hero): string {
    return unbuilt("HeroLooks.getOutAttack");
  }
  override getStill(this: Hero): string {
    return unbuilt("HeroLooks.getStill");
  }
  override getWalk(this: Hero): string {
    return unbuilt("HeroLooks.getWalk");
  }
  getStruggleIcon(this: Hero, _pos: Pos): "struggle1" | "struggle2" | undefined {
    return unbuilt("HeroLooks.getStruggleIcon");
  }
  override getStatus(this: Hero, _priority?: boolean): string | undefined {
    return unbuilt("HeroLooks.getStatus");
  }
  override getStaticStatus(this: Hero): string | undefined {
    return unbuilt("HeroLooks.getStaticStatus");
  }
  getMusic(this: Hero): string {
    return unbuilt("HeroLooks.getMusic");
  }
  isEvilTileset(this: Hero): boolean {
    return unbuilt("HeroLooks.isEvilTileset");
  }
  miscMeter(this: Hero): { type: string; value: number } | undefined {
    return unbuilt("HeroLooks.miscMeter");
  }
}
