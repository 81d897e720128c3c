import { Container } from "pixi.js";
import type { AssetManager } from "../assetManager";
import type { Dimensions, MenuDimensions } from "../layout";
import { openScreens } from "../openScreens";
import { Screen } from "./screen";

/** The class of a screen. */
export type Kind<S extends Screen> = new (screens: Screens) => S;
/** The arguments of a screen's `initialize`. */
export type Data<S extends Screen> = Parameters<S["initialize"]>;

/**
 * Opens and closes all menus, dialogs and popups. Each screen is created when it is first needed, and then reused.
 */
export class Screens {
  readonly scene = new Container({ sortableChildren: true });
  private readonly made = new Map<Kind<Screen>, Screen>();

  constructor(
    readonly assetManager: AssetManager,
    readonly menuDimensions: MenuDimensions,
    readonly dimensions: Dimensions,
    /** Called with 1 to pause the animated widgets below a screen, and with -1 to end that pause. */
    private readonly pause: (dir: number) => void = () => {},
  ) {}

  get<S extends Screen>(Kind: Kind<S>): S {
    const screen = this.made.get(Kind) ?? new Kind(this);
    this.made.set(Kind, screen);
    return screen as S;
  }

  show<S extends Screen>(Kind: Kind<S>, ...data: Data<S>): void {
    const screen: Screen = this.get(Kind);
    if (screen.pausesGame) this.pause(1);
    screen.open(...(data as never[]));
  }

  /** Closes a screen and ends the pause that it has caused, even if the screen is no longer open. */
  close(Kind: Kind<Screen>): void {
    const screen = this.get(Kind);
    if (screen.pausesGame) this.pause(-1);
    screen.hide();
  }

  /** Whether a screen of this class or of a subclass is open. */
  isOpen(Kind: abstract new (...parts: never[]) => Screen): boolean {
    return [...openScreens].some((screen) => screen instanceof Kind);
  }

  /** The open screen that is drawn above all others, if any. */
  get topmost(): Screen | undefined {
    const open = [...openScreens].filter((screen) => screen instanceof Screen);
    return open.sort((one, other) => one.layer - other.layer).at(-1);
  }

  /** Lets the topmost screen handle the back key. Returns false if no screen does. */
  pressBack(): boolean {
    const { topmost } = this;
    const answer = topmost?.backKey ?? topmost?.pressBack;
    answer?.call(topmost);
    return !!answer;
  }
}
