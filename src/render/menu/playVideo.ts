import { Menu } from "./screen";

/** The intro film. Made for one showing, and destroyed by its end. */
export class PlayVideo extends Menu {
  activatePlayVideo(firstTutorial: boolean): void {}

  protected initialize(): void {}

  skip(watched?: boolean): void {}
}
