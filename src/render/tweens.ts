import * as move from "../logic/core/constants";
import type { RenderDelta, RenderEvent } from "../logic/log/events";
import type { Board, View } from "./board";
import { composeViewId, type Layer } from "./layers";
import { CELL_WIDTH, INVENTORY_HEIGHT, SCENE_WIDTH } from "./layout";

/**
 * Position and opacity of a view. The position is in game units. `x` is vertical (the map's row) and `y` horizontal.
 */
export interface Props {
  x: number;
  y: number;
  alpha: number;
}

/** One movement in the animation of a turn. Times are in seconds since the animation began. */
export interface Tween {
  event: RenderEvent;
  speed: number;
  startTime: number;
  endTime: number;
  duration: number;
  view?: View;
  /** Position and opacity at the beginning. If the screen shakes, `x` is the horizontal offset of the whole scene. */
  oldProps: Props;
  newProps: Props;
  /** Whether the view moves once around a circle. */
  orbit?: boolean;
  ease?: (progress: number) => number;
  /** Whether the view is removed at the end of the movement. */
  remove?: boolean;
  /** Whether the camera follows the hero during this movement. */
  follow?: boolean;
  sound?: string | null;
  hpStart?: number | null;
  hpEnd?: number | null;
  frameloop?: boolean;
  framerate?: number | null;
}

export const Quad = {
  easeIn: (r: number) => r * r,
  easeOut: (r: number) => 1 - (1 - r) * (1 - r),
  easeInOut: (r: number) => (r < 0.5 ? 2 * r * r : 1 - 2 * (1 - r) * (1 - r)),
};

/** Duration of one tween for each kind of movement, in seconds. Kinds that aren't listed take no time. */
export const PACE_MAP: Record<number, number> = {
  [move.move_none_slow]: 0.9,
  [move.move_none_brief]: 0.1,
  [move.move_appear_instant]: 0.5,
  [move.move_gone]: 0.5,
  [move.move_in_fail]: 0.125,
  [move.move_out_fail]: 0.125,
  [move.move_in_bounce]: 0.125,
  [move.move_out_bounce]: 0.125,
  [move.move_in_attack]: 0.175,
  [move.move_out_attack]: 0.1,
  [move.move_slow]: 0.25,
  [move.move_fast]: 0.125,
  [move.move_shake]: 0.1,
  [move.move_shake_slow]: 0.15,
  [move.move_shake_short]: 0.15,
  [move.move_screen_shake]: 0.125,
  [move.move_screen_shake_slow]: 0.2,
  [move.move_screen_shake_long]: 0.2,
  [move.move_singledip]: 0.22,
  [move.move_doubledip]: 0.2,
  [move.move_doubledip_slow]: 0.65,
  [move.move_orbit]: 1.25,
  [move.move_spell_28]: 3.5,
  [move.move_spell_38]: 5,
  [move.move_spell_40]: 4.3,
  [move.move_spell_41]: 3.7,
  [move.move_spell_45]: 4,
  [move.move_spell_50]: 3.1,
  [move.move_inventory_1]: 0.35,
  [move.move_inventory_2]: 0.35,
  [move.move_inventory_3]: 0.35,
  [move.move_inventory_4]: 0.35,
  [move.move_inventory_5]: 0.35,
  [move.move_inventory_6]: 0.35,
};

export const SLOW_MO_DURATION_INCREASE_PERCENT = 1.25;

export const MOVE_NONE = new Set([move.move_none, move.move_none_slow, move.move_none_brief]);

/** How many times a view jumps to the left and back when it is shaken. */
const shakes: Record<number, number> = {
  [move.move_shake]: 3,
  [move.move_shake_slow]: 3,
  [move.move_shake_short]: 2,
};

export const MOVE_SHAKE = new Set(Object.keys(shakes).map(Number));

/**
 * Number of steps in each kind of dip, which draws the view alternately at its own position and a little above it.
 */
const dips: Record<number, number> = {
  [move.move_singledip]: 2,
  [move.move_doubledip]: 4,
  [move.move_doubledip_slow]: 4,
};

const shortShake = [12, -24, 24, -12];
const longShake = [12, -24, 24, -24, 24, -24, 24, -24, 24, -24, 24, -24, 24, -18, 18, -12];

/** Changes of the scene's horizontal offset when the screen shakes, in window pixels. */
const screenShakes: Record<number, number[]> = {
  [move.move_screen_shake]: shortShake,
  [move.move_screen_shake_slow]: shortShake,
  [move.move_screen_shake_long]: longShake,
};

const forwardMoves = new Set([move.move_in_fail, move.move_in_attack, move.move_in_bounce]);
const returns = new Set([move.move_out_fail, move.move_out_attack, move.move_out_bounce]);
const removals = new Set([move.move_gone, move.move_gone_instant]);
const spells = new Set([
  move.move_spell_28,
  move.move_spell_38,
  move.move_spell_40,
  move.move_spell_41,
  move.move_spell_45,
  move.move_spell_50,
]);

/** The animation that is being built, with the state that its movements share. */
interface AnimationBuilder {
  board: Board;
  slowMo: boolean;
  /** Removes the rings around targets before a big spell. */
  clearRings(): void;
  tweens: Tween[];
  time: number;
  /**
   * For each view, the opacity at the end of its last movement. The sprite itself still has the opacity from before
   * the animation.
   */
  carried: Map<View, number>;
}

/**
 * Converts events into an animation, in which the movements follow one another. Views that move get their new ids
 * immediately.
 */
export function generateTweens(
  events: RenderEvent[],
  board: Board,
  slowMo = false,
  clearRings: () => void = () => undefined,
): Tween[] {
  const chain: AnimationBuilder = { board, slowMo, clearRings, tweens: [], time: 0, carried: new Map() };
  for (const event of events) addEvent(chain, event);
  return chain.tweens;
}

function addEvent(chain: AnimationBuilder, event: RenderEvent): void {
  const { board, carried } = chain;
  const { delta } = event;
  const { speed, newPos, sound, hpStart, hpEnd, frameloop, framerate } = delta;
  const duration = (PACE_MAP[speed] ?? 0) * (chain.slowMo ? SLOW_MO_DURATION_INCREASE_PERCENT : 1);

  /** Only the first movement of an event has a sound and shows lost hearts. */
  let first = true;
  const add = (oldProps: Props, newProps: Props, more: Partial<Tween> = {}) => {
    const startTime = chain.time;
    chain.time += duration;
    const once = first ? { sound, hpStart, hpEnd } : {};
    first = false;
    chain.tweens.push({
      event,
      speed,
      startTime,
      endTime: chain.time,
      duration,
      view,
      oldProps,
      newProps,
      ...once,
      frameloop,
      framerate,
      ...more,
    });
  };

  let view: View | undefined;
  const steps = screenShakes[speed];
  if (steps) {
    let x = 0;
    for (const step of steps) {
      const from = x;
      x += step;
      add({ x: from, y: 0, alpha: 1 }, { x, y: 0, alpha: 1 });
    }
    return;
  }

  const oldPos = delta.oldPos ?? newPos;
  if (!oldPos || !newPos) {
    const still = { x: 0, y: 0, alpha: 1 };
    add(still, still);
    return;
  }

  view = findView(board, delta, oldPos);
  const shown = carried.get(view) ?? view.sprite.alpha;
  const from: Props = { x: oldPos.x * CELL_WIDTH, y: oldPos.y * CELL_WIDTH, alpha: shown };
  const to: Props = { x: newPos.x * CELL_WIDTH, y: newPos.y * CELL_WIDTH, alpha: delta.alpha ?? shown };
  /** The opacity with which the next movement of this view begins. */
  let carry = delta.alpha;

  if (forwardMoves.has(speed)) {
    add(from, to, { ease: Quad.easeIn });
  } else if (returns.has(speed)) {
    add(to, from, { ease: Quad.easeOut });
  } else if (removals.has(speed)) {
    add(from, { ...to, alpha: 0 }, { ease: Quad.easeOut, remove: true, follow: true });
    carry = null;
  } else if (speed === move.move_appear_instant) {
    add(from, to, { ease: Quad.easeOut });
  } else if (shakes[speed]) {
    carry = shown;
    const place = { ...to, alpha: shown };
    for (let n = 0; n < shakes[speed]; n++) add({ ...place, y: place.y - 8 }, place);
  } else if (dips[speed]) {
    for (let n = 0; n < dips[speed]; n++) {
      const place = { x: to.x - (n % 2 ? 4 : 0), y: to.y, alpha: 1 };
      add(place, place);
    }
  } else if (speed === move.move_orbit || spells.has(speed)) {
    carry = shown;
    const place = { ...to, alpha: shown };
    add(place, place, { orbit: speed === move.move_orbit });
    if (spells.has(speed)) chain.clearRings();
  } else if (speed >= move.move_inventory_1 && speed <= move.move_inventory_6) {
    const slot = speed - move.move_inventory_1 + 1;
    const [right, down] = board.getLayerOffset(view);
    carry = 1;
    add(
      from,
      {
        x: from.x + SCENE_WIDTH / 2 + 32 - right,
        y: from.y + slot * (INVENTORY_HEIGHT + 6) - SCENE_WIDTH / 2 - down,
        alpha: 1,
      },
      { follow: true, hpStart: null, hpEnd: null, frameloop: undefined, framerate: undefined },
    );
  } else if (MOVE_NONE.has(speed) || speed === move.move_state) {
    add(from, to);
  } else {
    // If the object has disappeared earlier in this animation, it comes back now, so its view is still needed.
    for (const tween of chain.tweens) if (tween.view === view) tween.remove = false;
    add(from, to, { ease: Quad.easeInOut, follow: true });
    board.rename(view, viewId(delta, newPos));
  }
  if (carry != null) carried.set(view, carry);
}

function viewId({ type, name, unique, mapId }: RenderDelta, pos: { x: number; y: number }): string {
  return composeViewId(type ?? "", pos.x, pos.y, name ?? "", unique, mapId);
}

/**
 * Returns the view that an event is about. If there is none yet, it is created, and stays invisible until its
 * movement begins. Only a hero who has just arrived somewhere is visible immediately.
 */
function findView(board: Board, delta: RenderDelta, oldPos: { x: number; y: number }): View {
  const id = viewId(delta, oldPos);
  const known = board.views.get(id);
  if (known) return known;
  const { type, name, mapId, alpha, framerate, sizeMult, frameloop, state, playerPos, ridden } = delta;
  const layer = (type ?? undefined) as Layer | undefined;
  const heroShown = board.targetView?.inUse;
  const view = board.makeView(
    layer,
    name ?? "",
    mapId,
    id,
    alpha ?? 1,
    framerate,
    sizeMult,
    sizeMult,
    frameloop,
  );
  board.setViewState(view, state ?? "idle");
  board.placeView(view, oldPos.x * CELL_WIDTH, oldPos.y * CELL_WIDTH);
  board.face(view, oldPos.y > playerPos.y && !ridden);
  view.sprite.visible = !heroShown && view === board.targetView;
  return view;
}
