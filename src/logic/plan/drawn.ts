import { Pos } from "../core/pos";
import { Plan, type PlanDesc } from "./plan";

/** A building with a floor plan that is drawn by hand. All its tiles and souls are created together with the map. */
export abstract class DrawnPlan extends Plan {
  override preGen = true;

  /** Reads the drawing of a map. The entrance becomes the map's origin. */
  protected layOut(drawing: string[], entrance = "<"): void {
    const row = drawing.findIndex((line) => line.includes(entrance));
    this.describeFloorPlan(drawing, new Pos(drawing[row].indexOf(entrance), row));
  }

  /**
   * Describes the squares that the drawing marks with letters. A key can list several letters. Letters that the
   * drawing doesn't have are ignored.
   */
  protected describeLetters(squares: Record<string, PlanDesc>): void {
    for (const [letters, desc] of Object.entries(squares)) {
      for (const letter of letters) this.addDesc(this.getLetterTile(letter), desc);
    }
  }
}
