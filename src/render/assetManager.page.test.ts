import { expect, test, vi } from "vitest";
import { atlas } from "../assets";
import { AssetManager } from "./assetManager";

test("an unknown sprite or animation state is replaced by a default picture, and each texture is created only once", () => {
  const assets = new AssetManager(() => undefined);
  const rest = assets.getAssetRect("fade_heart", "heart01");
  expect(assets.getAssetRect("fade_heart")).toEqual(rest);
  expect(assets.getAssetRect("fade_heart", "no such state")).toEqual(rest);
  expect(assets.getAssetRect("no such sprite")).toEqual({ x: 0, y: 0, width: 16, height: 16 });
  expect(assets.getAssetImageURL("no such sprite")).toBe(atlas.cat.imageURL);

  const known = assets.getTexture("cat");
  const outline = () => assets.getTexture("cat", null, "assets/padded_critters_outline.png");
  expect(outline()).toBe(outline());
  expect(outline()).not.toBe(known);
  expect(assets.getTexture("cat")).toBe(known);
});

test("a sprite sheet that can't be loaded doesn't block the others, and is loaded once the device is back online", async () => {
  const { decode } = HTMLImageElement.prototype;
  const line = vi.spyOn(HTMLImageElement.prototype, "decode");
  line.mockImplementation(async function (this: HTMLImageElement) {
    if (this.src.includes("tiles")) throw new Error("The line is down.");
    return decode.call(this);
  });
  const loaded = vi.fn();
  const assets = new AssetManager(loaded);
  const shown = ["formatted_tiles", "frozen"].map(
    (sheet) => assets.getTexture("cat", null, `assets/${sheet}.png`).source,
  );
  const here = () => shown.map(({ resource }) => !!resource);
  await vi.waitFor(() => expect(here()).toEqual([false, true]));
  line.mockRestore();
  dispatchEvent(new Event("online"));
  await vi.waitFor(() => expect(here()).toEqual([true, true]));
  expect(loaded).toHaveBeenCalledTimes(2);
});
