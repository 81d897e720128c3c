import { expect, test } from "vitest";
import { wander } from "../testing/land";

const picture = ({ map }: ReturnType<typeof wander>) => map.getAllPos().map((pos) => map.getTile(pos)?.type);

test("the same seed creates the same land with the same random numbers, and another seed creates a different land", () => {
  const first = wander(7, 5, 12);
  const again = wander(7, 5, 12);
  expect(first.map.count).toBe(27 * 27);
  expect(picture(again)).toEqual(picture(first));
  expect(again.draws).toEqual(first.draws);
  expect(picture(wander(8, 5, 12))).not.toEqual(picture(first));
});
