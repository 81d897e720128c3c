import { type Container, Text } from "pixi.js";
import type { PopupRow } from "../../../data/texts/popups";
import { post } from "../../../events";
import type { EndScreenState } from "../../screen";
import type { TextTemplate } from "../kit";
import { Dialog } from "../screen";

/** Base class of the end screen's pages, with the elements that they share. */
export abstract class EndPage extends Dialog {
  protected state!: EndScreenState;

  protected title(text: string): void {
    this.text(1, text, { ...this.template("big"), fontSize: 24 * this.unit });
  }

  /** Adds the main text. Below a title, the text must begin with two line breaks. */
  protected main(text: string): void {
    this.text(1.5, text, "big");
  }

  protected lower(text: string): void {
    this.text(13, text, "big");
  }

  /** Adds a text that is centred on `x`. */
  protected label(text: string, template: TextTemplate, x: number, y: number): Text {
    const style = { ...template, align: "center" as const };
    const anchor = { x: 0.5, y: 0 };
    return this.root.addChild(new Text({ text, style, anchor, x: x * this.unit, y: y * this.unit }));
  }

  /** Opens a help popup when the player taps one of the nodes. */
  protected explain(help: PopupRow, ...nodes: Container[]): void {
    this.onRelease(() => post("showPopup", help), ...nodes);
  }
}
