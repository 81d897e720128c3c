import { expect, test } from "vitest";
import { atlas } from "../assets";
import { AssetManager } from "./assetManager";

test("what a sprite lacks falls back, and each texture is made once", () => {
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

test("a sheet that can't be had doesn't keep the others from showing", async () => {
  const loaded = new Promise<void>((done) => {
    const assets = new AssetManager(done);
    assets.getTexture("cat", null, "assets/none.png");
    assets.getTexture("cat", null, "assets/frozen.png");
  });
  await loaded;
});
