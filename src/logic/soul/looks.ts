import type { ItemName } from "../../data/stuff";
import { npcSayData, type Saykey } from "../../data/texts/npcSayData";
import type { CutsceneOverride, CutsceneRow } from "../../data/texts/rows";
import { logToConsole } from "../core/console";
import { lovers } from "../core/helpers";
import { coinPile, rowOf } from "../core/names";
import { creaturePix } from "../core/pools";
import type { Pos } from "../core/pos";
import { arrayRandExternal } from "../core/random";
import type { Result } from "../core/result";
import type { BuiltKey } from "../core/texts";
import type { Habitat } from "../map/habitat";
import { clientAudio, log, player, plot, prng } from "../run";
import { SoulPlacement } from "./placement";
import type { Soul } from "./soul";

/**
 * The speech, pictures and sounds of a soul. Random choices here use separate random numbers, so that they don't
 * affect the game.
 */
export abstract class SoulLooks extends SoulPlacement {
  /** Texts that souls say after a zombie hero has eaten their brains. */
  static readonly zombieTalk = ["Brains. Brains!", "Braaaaains.", "Grauauaaugh.", "Must have... Brains."];

  /** Returns a random line from `zombieTalk`. Every line comes up once before any is repeated. */
  static getZombieTalk(): string {
    return SoulLooks.zombieTalk[plot.grabBag("zombie_talk", 4, true)];
  }

  /** Called when the hero bumps into a friendly or inactive soul. Returns 1 unless the soul has nothing to say. */
  sayTrigger(this: Soul, noBully?: boolean): 1 | undefined {
    const saykey = this.stat("saykey");
    if (saykey) {
      this.interact(saykey, noBully);
      return 1;
    }
    let saykeys: Saykey[] | undefined;
    if (!this.tameChat) {
      // `onetime` returns true only when the hero meets a friendly soul for the first time in the game, even if that
      // soul has nothing to say.
      const first = log.onetime("tameSaykeysFirst");
      saykeys = first ? this.stat("tameSaykeysFirst") : this.stat("tameSaykeysNext");
    }
    this.tameChat++;
    if (!saykeys) return undefined;
    this.saySaykey(arrayRandExternal(saykeys));
    return 1;
  }

  /**
   * Makes the hero talk to the soul. Some heroes do something else instead, such as preaching, demanding money or
   * drinking blood.
   */
  interact(
    this: Soul,
    saykey?: Saykey | BuiltKey | null,
    noBully?: boolean,
    override?: CutsceneOverride | null,
  ): Result | undefined {
    const answer = !noBully && plot.characterInteract(this, saykey ?? undefined);
    if (answer) return answer;
    if (!saykey) return undefined;
    return this.say(rowOf(npcSayData, saykey), override);
  }

  spawnSay(): void {
    const saykey = this.stat("spawnSaykey");
    if (!saykey) return;
    player.humanForm();
    this.saySaykey(saykey, this.stat("spawnSaykeyOverride"));
  }

  saySaykey(saykey?: Saykey | BuiltKey | null, override?: CutsceneOverride | null): 1 | undefined {
    return saykey ? this.say(rowOf(npcSayData, saykey), override) : undefined;
  }

  say(cut?: CutsceneRow | null, override?: CutsceneOverride | null, minor?: boolean): 1 {
    const { type } = this.tile;
    const scene: CutsceneOverride = {
      ...override,
      type: this.stat("npcType") || "default",
      fgChar: "hero",
      fgState: "north_still",
      bgChar: this.getImage(),
      bgState: "south_still",
      terrain: override?.terrain || (type === "floor" || type === "tiles" ? "wall" : type),
      speaker: this.getName(true),
    };
    if (player.extraTurns > 0) {
      log.minorCutkey("say_frozen", scene);
    } else if (cut) {
      if (player.stat("gross") && plot.preached.has(this.id)) scene.text = SoulLooks.getZombieTalk();
      if (!log.replayOnly) log.cacheMiniTutorialSpeech(this.getName(), cut, scene);
      else if (this.quest && !minor) log.setCutscene(cut, scene);
      else log.minorCutscene(cut, scene);
    } else {
      logToConsole("nothing to say", this.type);
    }
    this.tile.see();
    if (log.onetime(`npc_chat_${this.id}`)) {
      log.analyticInc("uniqueNpcChat", this.type);
      log.analyticInc("uniqueNpcChat", "all");
    }
    log.analyticInc("npcChat", this.type);
    log.analyticInc("npcChat", "all");
    return 1;
  }

  /** Plays an animation with the soul's picture. */
  animateEvent(map: Habitat, pos: Pos, effect: number, sound?: string | null): void {
    log.animateEvent(map, this.getImage(), pos, effect, sound);
  }

  getImage(): string {
    if (this.same(player.steed) && this.drowning()) return "submerged";
    if (player.hallucinate) return creaturePix[(plot.time() + 10 * this.id) % creaturePix.length];
    const image = this.stat("image");
    if (image) return image;
    const images = this.stat("imageArray");
    return images ? images[this.imageId % images.length] : this.type;
  }

  getImageInternal(_playerOnly?: boolean): string {
    return this.getImage();
  }

  getState(): string | string[] | null {
    const still = this.motionless();
    const state = !still && this.stat("state");
    if (state) return Array.isArray(state) ? arrayRandExternal(state) : state;
    const animations = this.stat("animations");
    if (animations && (this.stat("brainless") || (!still && prng.nextFloatExternal() > 0.333))) {
      return arrayRandExternal(animations);
    }
    return this.flying() ? "flying" : null;
  }

  /** Returns the number of animation ticks for which each frame is shown. */
  getFramerate(): number {
    const framerate = this.stat("framerate");
    if (framerate) return framerate;
    if (this.stat("animations")) return 1;
    if (!this.canAnimate()) return 4;
    return this.struggle ? 2 : 1;
  }

  /** Returns the number of animation ticks per frame for the clouds and ripples that are drawn with the soul. */
  getPropFramerate(): number {
    return 4;
  }

  getFrameloop(): boolean {
    return !this.stat("singleStateLoop");
  }

  getAlpha(): number {
    return 1;
  }

  /** Whether the soul has pictures for walking and for facing each direction. */
  canAnimate(): boolean {
    return !!this.stat("npcStates");
  }

  getDamageSound(): string | undefined {
    if (this.stat("brainless")) return undefined;
    const size = this.stat("size") || 2;
    return size === 2 && prng.nextFloatExternal() > 0.5 ? "damage_2_alt" : `damage_${size}`;
  }

  /** Returns the sound's key if the hero is near enough to hear it, otherwise null. */
  getSound(sound: string): string | null {
    return this.pos.distanceMoves(player.pos) <= 2 ? sound : null;
  }

  restSound(heal?: boolean): void {
    if (this.isHero() || lovers(this, player)) clientAudio.playSound(heal ? "heal" : "snore");
  }

  coinsImage(): ItemName | null {
    return this.coins ? coinPile(this.coins) : null;
  }

  getInAttack(): string {
    return "attack1";
  }

  getOutAttack(): string {
    return "attack2";
  }

  getStill(): string {
    return "still";
  }

  getWalk(): string {
    return "walk";
  }
}
