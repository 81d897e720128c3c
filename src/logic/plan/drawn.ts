import { Pos } from "../core/pos";
import { Plan, type PlanDesc } from "./plan";

/** A building laid out by a drawing. All of it exists as soon as its map does. */
export abstract class DrawnPlan extends Plan {
  override preGen = true;

  /** Reads a drawing so that its entrance comes to lie on the map's origin. */
  protected layOut(drawing: string[], entrance = "<"): void {
    const row = drawing.findIndex((line) => line.includes(entrance));
    this.describeFloorPlan(drawing, new Pos(drawing[row].indexOf(entrance), row));
  }

  /** Says what stands on the letters of the drawing: each letter of a key gets its record, absent ones nothing. */
  protected furnish(squares: Record<string, PlanDesc>): void {
    for (const [letters, desc] of Object.entries(squares)) {
      for (const letter of letters) this.addDesc(this.getLetterTile(letter), desc);
    }
  }
}
