import type { Container } from "pixi.js";
import type { Roster } from "../../../events";
import type { AssetManager } from "../../assetManager";
import type { MenuDimensions } from "../../layout";
import { Menu } from "../screen";

/** The heroes, the beasts or the items, a grid of them at a time. */
export class Picker extends Menu {
  constructor(
    assetManager: AssetManager,
    dimensions: MenuDimensions,
    scene: Container,
    readonly roster: Roster,
  ) {
    super(assetManager, dimensions, scene);
  }

  activatePicker(typeList: string[]): void {}

  protected initialize(): void {}

  override pressBack(): void {}
}
