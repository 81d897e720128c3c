import { type Container, Text } from "pixi.js";
import type { PopupRow } from "../../../data/texts/popups";
import { post } from "../../../events";
import type { EndScreenState } from "../../screen";
import type { TextTemplate } from "../kit";
import { Dialog } from "../screen";

/** What the pages about a game's end are made of. */
export abstract class EndPage extends Dialog {
  protected state!: EndScreenState;

  protected title(text: string): void {
    this.text(1, text, { ...this.template("big"), fontSize: 24 * this.unit });
  }

  /** Below a title it begins two lines further down. */
  protected main(text: string): void {
    this.text(1.5, text, "big");
  }

  protected lower(text: string): void {
    this.text(13, text, "big");
  }

  /** A text whose middle is at `x`. */
  protected label(text: string, template: TextTemplate, x: number, y: number): Text {
    const style = { ...template, align: "center" as const };
    const anchor = { x: 0.5, y: 0 };
    return this.root.addChild(new Text({ text, style, anchor, x: x * this.unit, y: y * this.unit }));
  }

  /** A tap on any of these explains them. */
  protected explain(help: PopupRow, ...nodes: Container[]): void {
    this.onRelease(() => post("showPopup", help), ...nodes);
  }
}
