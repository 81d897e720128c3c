import { expect, test } from "vitest";
import { wander } from "../testing/land";

const picture = ({ map }: ReturnType<typeof wander>) => map.getAllPos().map((pos) => map.getTile(pos)?.type);

test("a seed gives one land, by one and the same row of draws", () => {
  const first = wander(7, 5, 12);
  const again = wander(7, 5, 12);
  expect(first.map.count).toBe(27 * 27);
  expect(picture(again)).toEqual(picture(first));
  expect(again.draws).toEqual(first.draws);
  expect(picture(wander(8, 5, 12))).not.toEqual(picture(first));
});
