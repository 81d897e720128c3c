import { expect, test } from "vitest";
import { globals } from "./globals";
import "./main";

test("debug switches and helper functions are available as global variables of the page", () => {
  const page = window as unknown as Record<string, unknown>;
  page.DEBUGLEVEL = 4;
  expect(globals.DEBUGLEVEL).toBe(4);
  globals.DEBUGLEVEL = 0;
  expect(page.DEBUGLEVEL).toBe(0);
  expect([page.move_spell_28, page.colour_cyan]).toEqual([112, "#00FFFF"]);
  expect((page.plural as (amount: number, noun: string) => string)(2, "gem")).toBe("2 gems");
});
