import { Grid } from "../../src/logic/core/grid";
import { Pos } from "../../src/logic/core/pos";
import { offlineSeedNumberList, Random } from "../../src/logic/core/random";
import { type Figure, speed } from "../figure";

const random = new Random(42, offlineSeedNumberList(42));
const grid = new Grid<Pos>();
const cells = new Pos(0, 0).omniPos();
for (let x = -60; x <= 60; x++) {
  for (let y = -60; y <= 60; y++) {
    const pos = new Pos(x, y);
    if ((x + y) % 3) grid.setContent(pos, pos);
    cells.push(pos);
  }
}

export default [
  {
    name: "random numbers",
    unit: "a second",
    measure: speed(() => {
      for (let i = 0; i < 10_000; i++) random.nextFloat("bench");
      return 10_000;
    }),
  },
  {
    name: "map cells read",
    unit: "a second",
    measure: speed(() => {
      let filled = 0;
      for (const pos of cells) if (grid.getContent(pos)) filled++;
      return filled && cells.length;
    }),
  },
] satisfies Figure[];
