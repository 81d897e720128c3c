import { Texture, TilingSprite } from "pixi.js";
import { expect, test, vi } from "vitest";
import { Surface } from "./surface";

test("pictures have the right colours even in a browser that returns noise when a page reads the pixels of a canvas", async () => {
  const { prototype } = CanvasRenderingContext2D;
  const { getImageData } = prototype;
  vi.spyOn(prototype, "getImageData").mockImplementation(function (this: CanvasRenderingContext2D, ...area) {
    const image = getImageData.apply(this, area);
    image.data.fill(77);
    return image;
  });
  const red = Object.assign(document.createElement("canvas"), { width: 4, height: 4 });
  const paint = red.getContext("2d") as CanvasRenderingContext2D;
  paint.fillStyle = "#f00";
  paint.fillRect(0, 0, 4, 4);

  const surface = new Surface();
  surface.stage.addChild(new TilingSprite({ texture: Texture.from(red), width: 20, height: 20 }));
  await surface.open(document.body, 1, () => {});
  await new Promise((drawn) => requestAnimationFrame(() => requestAnimationFrame(drawn)));
  surface.close();
  const screen = document.querySelector("canvas")?.getContext("2d") as CanvasRenderingContext2D;
  expect([...getImageData.call(screen, 10, 10, 1, 1).data]).toEqual([255, 0, 0, 255]);
});
