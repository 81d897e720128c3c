import { Container } from "pixi.js";
import type { AssetManager } from "../assetManager";
import type { Dimensions, MenuDimensions } from "../layout";
import { openScreens } from "../openScreens";
import { Screen } from "./screen";

/** The class of a screen. */
export type Kind<S extends Screen> = new (screens: Screens) => S;
/** What it is opened with. */
export type Data<S extends Screen> = Parameters<S["initialize"]>;

/** The one way to every menu, dialog and popup. Each is made when it is first asked for, and kept. */
export class Screens {
  readonly scene = new Container({ sortableChildren: true });
  private readonly made = new Map<Kind<Screen>, Screen>();

  constructor(
    readonly assetManager: AssetManager,
    readonly menuDimensions: MenuDimensions,
    readonly dimensions: Dimensions,
    /** Has the widgets below hold still, or lets them go. */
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

  /** Ends its pause too, even where it doesn't show. */
  close(Kind: Kind<Screen>): void {
    const screen = this.get(Kind);
    if (screen.pausesGame) this.pause(-1);
    screen.hide();
  }

  /** Of this kind, or of one that extends it. */
  isOpen(Kind: abstract new (...parts: never[]) => Screen): boolean {
    return [...openScreens].some((screen) => screen instanceof Kind);
  }

  /** What nothing lies above. */
  get topmost(): Screen | undefined {
    const open = [...openScreens].filter((screen) => screen instanceof Screen);
    return open.sort((one, other) => one.layer - other.layer).at(-1);
  }

  /** Offers the back key to the topmost screen. False when that has no way back. */
  pressBack(): boolean {
    const { topmost } = this;
    const answer = topmost?.backKey ?? topmost?.pressBack;
    answer?.call(topmost);
    return !!answer;
  }
}
