import { wander } from "../../src/logic/testing/land";
import { type Figure, speed } from "../figure";

export default [
  {
    name: "tiles revealed",
    unit: "a second",
    measure: speed(() => wander(42, 5, 24).map.count),
  },
] satisfies Figure[];
