import { move_fast, move_in_bounce, move_out_bounce, move_slow } from "../../core/constants";
import type { Pos } from "../../core/pos";
import { log } from "../../run";
import { sizeOf } from "../../soul/placement";
import type { Soul } from "../../soul/soul";
import type { Swing, Victim } from "./combat";
import { nameWithArticle, uncover } from "./show";
import type { Step } from "./step";

/**
 * Pushes victims away from the attacker. Any blow at close range can push some things, such as rocks. All other
 * victims are pushed only by certain weapons and abilities.
 */
export function pushBack({ step, bash, victims }: Swing): void {
  const { attacker, damager, rangedAttack } = step;
  const pushes = bash || !!damager.stat("pushback", true, true);
  for (const victim of victims) {
    const { soul, miss } = victim;
    if (miss || !(pushes || (soul.stat("pushable") && !rangedAttack))) continue;
    if (sizeOf(soul) > sizeOf(damager)) continue;
    const length = Math.max(1, 1 + sizeOf(attacker) - sizeOf(soul));
    const exit = step.pos.nextPos(soul.pos);
    const { at, blocker } = travel(step, soul, length);
    if (at === soul.pos) bounceOff(step, soul, exit);
    else land(step, victim, at, exit);
    if (blocker) collide(step, victim, blocker);
  }
}

/**
 * Follows the path of a pushed soul square by square. It may crush a smaller soul on the way. Returns where the pushed
 * soul stops, and the soul that stopped it, if any.
 */
function travel({ map, attacker, pos }: Step, soul: Soul, length: number): { at: Pos; blocker?: Soul } {
  const stride = soul.pos.diff(pos);
  let at = soul.pos;
  for (let i = 0; i < length; i++) {
    const next = at.add(stride);
    let tile = map.getTile(next);
    if (!tile) {
      tile = map.reveal(next, at, soul);
      if (!tile) break;
      map.spawnTiles([tile], soul);
    }
    if (tile.impassable(soul)) break;
    const inTheWay = tile.getSoul();
    if (!inTheWay) {
      at = next;
      continue;
    }
    // Companions often push a rock out of their way towards the hero. They mustn't crush a tiny hero with it.
    const spared = inTheWay.isHero() && attacker.stat("tame");
    if (inTheWay.flying()) tile.bumpPrep(inTheWay);
    else if (soul.canStomp(inTheWay, true) && !spared) {
      map.clearSquare(next, (crushed) => {
        crushed.killDesc = `${nameWithArticle(soul)} crushed you.`;
        map.choir.killSoul(crushed, attacker, true);
      });
    } else return { at, blocker: inTheWay };
    return { at: next };
  }
  return { at };
}

function bounceOff({ map }: Step, soul: Soul, exit: Pos): void {
  const half = soul.pos.animHalfPos(exit);
  log.soulMovement(map, soul, soul.pos, half, move_in_bounce);
  log.soulMovement(map, soul, soul.pos, half, move_out_bounce);
}

/** Moves the pushed soul to its new square. A beast may remember where its attacker was. */
function land({ map, attacker, pos }: Step, victim: Victim, at: Pos, exit: Pos): void {
  const { soul } = victim;
  const from = soul.pos;
  if (attacker.isHero() && attacker.stat("pushback", true)) log.cacheMiniTutorial("pushback_attack");
  else if (soul.isHero()) log.cacheMiniTutorial("pushback_victim");
  if (attacker.isHero()) log.analyticInc("combatPushback");
  victim.pushed = true;

  const speed = at.adjacent(from) ? move_fast : move_slow;
  map.spawnTiles(map.moveSoul(soul, at, !!soul.stat("revealer"), speed, true), soul, true);
  const tile = map.getTile(at);
  if (!tile) return;
  if (soul.isHero()) {
    if (!soul.dying) tile.freeSpacePickup(soul);
    soul.seeFrom(at);
    map.spotCenter(from, exit, soul, 1);
    map.initPortal(tile);
  }
  tile.bumpCommit(soul);
  if (!tile.check(null, attacker)) soul.setSpot(pos, attacker, 1);
}

/** Handles a pushed soul that hits another one. Each can be hurt by the other's spikes or poison. */
function collide({ map, attacker }: Step, victim: Victim, blocker: Soul): void {
  const { soul } = victim;
  uncover(blocker, soul);
  blocker.getHit(soul);
  const thrown = soul.steed ?? soul;
  const struck = blocker.steed ?? blocker;
  if (map.contactEffects(struck, thrown)) {
    if (blocker.steed) blocker.killSteed(attacker);
    else map.choir.killSoul(blocker, attacker, true);
  }
  if (map.contactEffects(thrown, struck)) {
    if (soul.steed) victim.killSteed = true;
    else victim.kill = true;
  }
}
