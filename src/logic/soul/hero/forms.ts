import { unbuilt } from "../../core/result";
import type { Item } from "../../item/item";
import type { Hero } from "../hero";
import { HeroTurn } from "./turn";

/** Animal forms, special powers and sins. */
export abstract class HeroForms extends HeroTurn {
  humanForm(this: Hero): void {
    unbuilt("HeroForms.humanForm");
  }
  changeForm(this: Hero): void {
    unbuilt("HeroForms.changeForm");
  }
  animalTransform(
    this: Hero,
    _setting: number,
    _animal: string,
    _reversion: string,
    _orbitTo?: string | null,
    _orbitFrom?: string | null,
  ): void {
    unbuilt("HeroForms.animalTransform");
  }
  transformPickup(this: Hero): void {
    unbuilt("HeroForms.transformPickup");
  }
  toAnimal(this: Hero, _type: string): void {
    unbuilt("HeroForms.toAnimal");
  }
  revertAnimal(this: Hero, _oldType: string, _newType: string): void {
    unbuilt("HeroForms.revertAnimal");
  }
  spellbook(this: Hero): 0 | 1 {
    return unbuilt("HeroForms.spellbook");
  }
  override switchOffhand(this: Hero): 0 | 1 {
    return unbuilt("HeroForms.switchOffhand");
  }
  override cauldron(this: Hero): 0 | 2 {
    return unbuilt("HeroForms.cauldron");
  }
  override canPray(this: Hero): number | false {
    return unbuilt("HeroForms.canPray");
  }
  override canArcane(this: Hero): string | undefined {
    return unbuilt("HeroForms.canArcane");
  }
  override canWaterMagic(this: Hero): boolean {
    return unbuilt("HeroForms.canWaterMagic");
  }
  override canGiantSack(this: Hero): Item | null | undefined {
    return unbuilt("HeroForms.canGiantSack");
  }
  override canBook(this: Hero): Item[] | undefined {
    return unbuilt("HeroForms.canBook");
  }
  override canCauldron(this: Hero): Item | null | undefined {
    return unbuilt("HeroForms.canCauldron");
  }
  canSmokeBomb(this: Hero): boolean {
    return unbuilt("HeroForms.canSmokeBomb");
  }
  canBearForm(this: Hero): boolean {
    return unbuilt("HeroForms.canBearForm");
  }
  sleepSong(this: Hero): "aware" | "music_note" | undefined {
    return unbuilt("HeroForms.sleepSong");
  }
  override commitSin(this: Hero, _sin: string): void {
    unbuilt("HeroForms.commitSin");
  }
}
