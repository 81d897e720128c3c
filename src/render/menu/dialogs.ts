import type { Container } from "pixi.js";
import { post } from "../../events";
import type { AssetManager } from "../assetManager";
import type { Dimensions, MenuDimensions } from "../layout";
import type { HighScoreBoards } from "../screen";

/** A paged message over everything else. Not built yet, like the kinds below: it closes as soon as it opens. */
export class Popup {
  active = false;

  constructor(
    readonly assetManager: AssetManager,
    readonly dimensions: MenuDimensions,
    readonly scene: Container,
  ) {}

  activate(
    title: string,
    contentArray: string[],
    colour1?: number,
    colour2?: number,
    traitItem?: string,
    traitBeast?: string,
  ): void {
    post("closePopup");
  }

  isActive(): boolean {
    return this.active;
  }

  hide(): void {
    this.active = false;
  }

  destroy(): void {}
}

export class About extends Popup {
  activateAbout(): void {}
}

export class HighScore extends Popup {
  activateHighScore(version: string, data: HighScoreBoards, welcome: boolean): void {}
}

export class Rateus extends Popup {
  activateRateus(): void {}
}

export class Loading {
  constructor(
    readonly assetManager: AssetManager,
    readonly dimensions: Dimensions,
    readonly scene: Container,
  ) {}

  activateLoading(text?: string, large?: boolean, minShowTime?: boolean): void {}
  hide(): void {}
}

/** The choice of the first start between a boy and a girl. */
export class ChooseHero {
  constructor(
    readonly assetManager: AssetManager,
    readonly dimensions: MenuDimensions,
  ) {}

  initialize(scene: Container): void {}
  isActive(): boolean {
    return false;
  }
  /** Without a choice the screen makes its own. */
  choose(gender?: 0 | 1): void {}
}

export class ChooseColour {
  constructor(
    readonly assetManager: AssetManager,
    readonly dimensions: MenuDimensions,
  ) {}

  initialize(scene: Container): void {}
  isActive(): boolean {
    return false;
  }
  choose(colourIndex?: number): void {}
}

export class PlayVideo {
  constructor(
    readonly assetManager: AssetManager,
    readonly dimensions: MenuDimensions,
  ) {}

  initialize(scene: Container, firstTutorial: boolean): void {}
  skip(): void {}
}
