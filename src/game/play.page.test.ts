import { afterEach, expect, test } from "vitest";
import { globals } from "../globals";
import { offlineSeedNumberList } from "../logic/core/random";
import type { Board } from "../render/board";
import { composeViewId, LAYER_ORDER, STATIC_LAYERS } from "../render/layers";
import type { PixiRender } from "../render/pixiRender";
import type { Game } from "./game";
import { MyStorage } from "./storage";

type Rules = typeof import("../logic/run");
type Thing = { name: string; unique?: number | string };
type GamePage = Window & typeof globalThis & { game?: Game; __vitest_browser_runner__?: unknown };

const aMoment = () => new Promise((passed) => setTimeout(passed, 20));

/** The whole page, opened in a frame as a player would open it. */
class Visit {
  private constructor(
    readonly frame: HTMLIFrameElement,
    readonly page: GamePage,
    readonly rules: Rules,
    readonly game: Game,
  ) {}

  /** Opens the page, and waits until the player can act. With `skip`, taps away everything that comes before. */
  static async start(skip?: boolean): Promise<Visit> {
    const frame = document.createElement("iframe");
    frame.src = "/index.html";
    frame.style.cssText = "position: fixed; inset: 0; width: 412px; height: 800px; border: 0";
    document.body.append(frame);
    await new Promise((loaded) => frame.addEventListener("load", loaded));
    const page = frame.contentWindow as GamePage;
    // Modules that import others dynamically need this function of the test runner.
    page.__vitest_browser_runner__ = { wrapDynamicImport: (load: () => unknown) => load() };
    const rules = (await page.eval('import("/src/logic/run.ts")')) as Rules;
    await expect.poll(() => page.game).toBeDefined();
    const visit = new Visit(frame, page, rules, page.game as Game);
    const begun = () => {
      if (skip && !visit.game.acceptInput) visit.touch(0, 0);
      return visit.game.acceptInput;
    };
    await expect.poll(begun).toBe(true);
    return visit;
  }

  /** Taps the square at these offsets from the hero. */
  touch(row: number, column: number): void {
    const { MULTIPLIER, WIDTH_OFFSET, HEIGHT_OFFSET } = (this.game.pixiRender as PixiRender).dimensions;
    const at = {
      clientX: MULTIPLIER * (WIDTH_OFFSET + 166 + 64 * column),
      clientY: MULTIPLIER * (HEIGHT_OFFSET + 206 + 64 * row),
    };
    const canvas = this.page.document.querySelector("canvas") as HTMLCanvasElement;
    for (const type of ["pointerdown", "pointerup"]) {
      const options = { ...at, bubbles: true, pointerType: "touch", isPrimary: true };
      canvas.dispatchEvent(new this.page.PointerEvent(type, options));
    }
  }

  /** Waits until the player can act, and taps away all texts that appear in the meantime. */
  async turn(): Promise<void> {
    for (let waited = 0; waited < 500; waited++) {
      const { acceptInput, pixiRender } = this.game;
      if (acceptInput && !pixiRender.isBusyOrEnding() && !pixiRender.cutsceneActive()) return;
      if (pixiRender.cutsceneActive()) this.touch(0, 0);
      await aMoment();
    }
    throw new Error("The game takes no input any more.");
  }

  /**
   * Returns the ids of everything that the rules describe around the hero, and of everything that the screen shows.
   */
  sights(): [told: string[], shown: string[]] {
    const tiles = Object.values(this.rules.log.snapshot()).flatMap((row) => Object.values(row ?? {}));
    const told = tiles.flatMap((tile) =>
      LAYER_ORDER.flatMap((layer) => {
        const entry = tile?.[layer as keyof typeof tile] as string | Thing | undefined;
        if (!tile || !entry) return [];
        const { name, unique }: Thing = typeof entry === "string" ? { name: entry } : entry;
        const { x, y } = STATIC_LAYERS.has(layer) ? { x: 0, y: 0 } : tile.pos;
        return composeViewId(layer, x, y, name, unique || "common", tile.mapId);
      }),
    );
    const { board } = this.game.pixiRender as unknown as { board: Board };
    const seen = [...board.views].filter(([, { layerID, sprite }]) => layerID && sprite.alpha);
    return [told.sort(), seen.map(([id]) => id).sort()];
  }

  /** Taps an item or a creature next to the hero. If there is none, continues in the given direction. */
  async wander(heading: number): Promise<void> {
    await this.turn();
    const [told, shown] = this.sights();
    expect(shown).toEqual(told);
    const { player } = this.rules;
    const around = [-1, 0, 1].flatMap((row) => [-1, 0, 1].map((column) => ({ row, column })));
    const wanted = around.find(({ row, column }) => {
      if (!row && !column) return false;
      const tile = player.map.getTile(player.pos.newOffset(row, column));
      const soul = tile?.getSoul();
      if (soul) return player.canSee(soul) && !soul.isNpc() && !soul.stat("tame");
      const item = tile?.visible && tile.getItem();
      return item && player.freeSpace(item.type);
    });
    const { row, column } = wanted ?? around.filter((to) => to.row || to.column)[heading % 8];
    this.touch(row, column);
  }
}

afterEach(() => {
  for (const frame of document.querySelectorAll("iframe")) frame.remove();
});

test("on the first visit, the first story starts after the opening film", async () => {
  localStorage.clear();
  const { rules, game } = await Visit.start(true);
  expect([rules.player.map.type, game.activeGameId]).toEqual(["map_story1", "firstTutorial"]);
}, 60_000);

/** Stores a game in which items and creatures are close to the start. */
function keepGame(): void {
  localStorage.clear();
  new MyStorage().startGame("human", 94, globals.global_version, 1, "local", 0, offlineSeedNumberList(94), 0);
}

test("the page opens the saved game, and the hero can take a step", async () => {
  keepGame();
  const visit = await Visit.start();
  const { game } = visit;
  expect(game.actionHistory).toBe("");
  for (let heading = 0; heading < 8 && !game.actionHistory; heading++) await visit.wander(heading);
  await visit.turn();
  expect([game.actionHistory.length, visit.rules.plot.tapCount]).toEqual([1, 1]);
}, 60_000);

test("the game's clock runs again after the player has opened a help text over a hint and closed it", async () => {
  keepGame();
  const visit = await Visit.start();
  await visit.turn();
  const { post } = (await visit.page.eval('import("/src/events.ts")')) as typeof import("../events");
  const { infobar } = visit.game.pixiRender as unknown as { infobar: { pause: number } };
  visit.game.hints.showMini("playmode_2");
  expect(infobar.pause).toBe(1);
  post("tutorial_cutscene", JSON.stringify({ cutkey: "help_rest" }));
  expect(infobar.pause).toBe(1);
  post("closeCutscene");
  await visit.turn();
  expect(infobar.pause).toBe(0);
}, 60_000);

test("the world map opens even while a hint is shown", async () => {
  keepGame();
  const visit = await Visit.start();
  await visit.turn();
  const { post } = (await visit.page.eval('import("/src/events.ts")')) as typeof import("../events");
  visit.game.hints.showMini("quest");
  post("requestGlobe");
  expect(visit.game.pixiRender.isGlobeActive()).toBe(true);
}, 60_000);

test("a game with fights and found items continues in the same state after the page was reloaded", async () => {
  keepGame();
  const first = await Visit.start();
  const { player } = first.rules;
  const found = () => Object.keys(player.itemPickups).length > 1;
  for (let i = 0; i < 60 && !(found() && player.killCount); i++) await first.wander(Math.floor(i / 7) * 3);
  await first.turn();
  expect([found(), player.killCount > 0, player.turns() > 2]).toEqual([true, true, true]);

  const look = ({ rules: { player, prng, plot } }: Visit) => ({
    draws: prng.useCount,
    taps: plot.tapCount,
    at: String(player.pos),
    hp: player.hp,
    bag: player.getAllItems().map(({ type, id }) => `${type} ${id}`),
    kills: player.kills,
  });
  const left = look(first);
  first.frame.remove();
  const second = await Visit.start();
  expect(look(second)).toEqual(left);
  expect(second.game.actionHistory).toBe(new MyStorage().get("storageHistory"));
}, 60_000);
