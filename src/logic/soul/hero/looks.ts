import { map_potion, map_rats, shortDirLong } from "../../core/constants";
import { southyCardinality } from "../../core/directions";
import type { Pos } from "../../core/pos";
import { plot } from "../../run";
import { HeroSenses } from "./senses";

/** The hero's picture, animation states, icons and music. */
export abstract class HeroLooks extends HeroSenses {
  /** Makes `getImage` choose the hero's picture again. */
  resetImage(): void {
    this.imageLock = null;
    this.imageChangeIcon = null;
  }

  outdatedImage(): boolean {
    return this.getImage() !== this.getImageInternal() || !!this.imageChangeIcon;
  }

  /**
   * Returns the hero's picture. It stays the same until `resetImage` is called, so that the display can remove the
   * picture that it has drawn.
   */
  override getImage(): string {
    this.imageLock ||= this.getImageInternal();
    return this.imageLock;
  }

  /** Returns the picture for the hero's current state. `playerOnly` ignores the steed and the water. */
  override getImageInternal(playerOnly?: boolean): string {
    if (this.hallucinate) {
      const { heroList } = HeroLooks;
      return `hero_${heroList[(plot.time() + this.id * 11) % heroList.length]}`;
    }
    if (!playerOnly) {
      if (this.drowning()) return "submerged";
      if (this.steed) return this.steed.getImage();
    }
    if (this.animalForm) {
      if (this.stat("bearForm")) return "bear";
      if (this.stat("batForm")) return "bat";
      if (this.stat("sealForm")) return "seal";
    }
    if (this.stat("sealForm")) return "hero_lady";
    const humanNow = this.stat("lycanthropy") && !this.animalForm;
    if (this.subtype && this.subtype !== "human" && !humanNow) return `hero_${this.subtype}`;
    return this.gender ? "hero" : "hero_lady";
  }

  override canAnimate(): boolean {
    return !(this.animalLock() && this.movedAdjacent());
  }

  /** Makes the next call of `getState` turn the hero towards the square that it struggles to reach. */
  applyStruggleDirectionNextState(): void {
    this.applyStruggleToState = true;
  }

  override getState(): string | string[] | null {
    if (this.steed) return this.steed.getState();
    if (this.drowning()) return "sub_ripple";
    if (this.animalForm && this.stat("batForm")) return super.getState();
    if (this.flying() && this.stat("flight")) return "south_fly";
    if (this.applyStruggleToState && this.struggle?.pos) {
      this.applyStruggleToState = false;
      const side = southyCardinality(this.pos, this.struggle.pos);
      return `${shortDirLong[side.toLowerCase() as Lowercase<typeof side>]}_still`;
    }
    return null;
  }

  override getFramerate(): number {
    if (this.drowning() || this.struggle) return 2;
    if (this.steed) return this.steed.getFramerate();
    return this.animalForm && this.stat("batForm") ? 4 : 1;
  }

  override getPropFramerate(): number {
    return this.flying() && !this.stat("flight") ? 2 : super.getPropFramerate();
  }

  override getAlpha(): number {
    return this.getHidden() ? 0.7 : 1;
  }

  override getInAttack(): string {
    if (this.subtype === "monk") {
      if (this.attackChain >= 2) return "kick";
      return this.attackChain ? "punch" : "bow";
    }
    return this.stat("flight") ? "fly_attack1" : "attack1";
  }

  override getOutAttack(): string {
    return this.stat("flight") ? "fly_attack4" : "attack2";
  }

  override getStill(): string {
    return this.flying() && this.stat("flight") ? "fly" : "still";
  }

  override getWalk(): string {
    return this.stat("flight") && !this.steed ? "fly" : "walk";
  }

  /** Returns the icon for the number of tries that the hero or its steed still needs to reach the square. */
  getStruggleIcon(pos: Pos): "struggle1" | "struggle2" | undefined {
    const struggle = this.steed?.struggle ?? this.struggle;
    if (!struggle?.pos?.same(pos)) return undefined;
    const left = 1 + struggle.challenge - struggle.count;
    return left === 1 ? "struggle1" : left === 2 ? "struggle2" : undefined;
  }

  /**
   * Returns the icon above the hero. With `priority`, returns only icons that are more important than the one for a
   * struggle.
   */
  override getStatus(priority?: boolean): string | undefined {
    if (this.midTurn && this.extraTurns <= 0) return undefined;
    if (this.freeze) return "frozen";
    if (this.sleep) return "zzz";
    if (this.stun) return "stunned";
    if (this.rested) return this.restIcon();
    if (this.afraid()) return "sad";
    if (this.enraged) return "angry";
    if (this.confused) return "confused";
    if (priority) return undefined;
    if (this.midTurn) return "time";
    if (this.surprise) return "aware";
    if (this.overheating(-1)) return "exposure";
    return this.poison ? "poison" : undefined;
  }

  private restIcon(): string {
    if (this.stat("meditate")) {
      const full = (this.stat("hpMax") ?? 0) + (this.restGains ? 1 : 0);
      if (this.hp === full || this.attackChain > 0) return "amulet";
    }
    return this.restRemaining > 0 ? `zzz${this.restRemaining}` : "zzz";
  }

  /** Returns the picture of a riding hero, which is drawn above the steed. */
  override getStaticStatus(): string | undefined {
    return this.steed && !this.drowning() ? this.getImageInternal(true) : undefined;
  }

  getMusic(): string {
    const { map } = this;
    if (map?.shopMusic()) return "shopmusic";
    if (map?.isCave() && map.type !== map_rats) return "cavemusic";
    if (plot.level() >= plot.getMaxLevel() || plot.questDone()) return "fastmusic";
    const quest = plot.getActiveQuest();
    if (quest === "ocean" || quest === "whale") return "oceanmusic";
    if (this.isEvilTileset()) return "nightmaremusic";
    return this.subtype === "pirate" ? "oceanmusic" : "gamemusic";
  }

  isEvilTileset(): boolean {
    return plot.evilTilesetOverride() || this.map?.type === map_potion || !!this.stat("evilTiles");
  }

  /** Returns the hero's thirst for blood, which is shown next to its hearts. */
  miscMeter(): { type: string; value: number } | undefined {
    if (!this.stat("bloodthirst") || this.bloodthirst <= 0) return undefined;
    return { type: "mask_tragedy", value: Math.ceil(this.bloodthirst / 4) };
  }
}
