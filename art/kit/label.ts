import { type Colour, white } from "./palette";
import { Raster } from "./raster";

/** Letters of 3 by 5 pixels. Each octal digit is one row of a letter; its bits are the pixels. */
const letters: Record<string, string> = Object.fromEntries(
  (
    "A25755 B65656 C34443 D65556 E74647 F74644 G34553 H55755 I72227 J11152 K55655 L44447 M57755 N65555 O25552 " +
    "P65644 Q25563 R65655 S34216 T72222 U55557 V55552 W55775 X55255 Y55222 Z71247 075557 126227 261247 361216 " +
    "455711 574616 634757 771222 875757 975716 _00007 :02020 -00700 #57575 =07070"
  )
    .split(" ")
    .map((word) => [word[0], word.slice(1)]),
);

/** Draws a text in small capitals. */
export function label(text: string, colour: Colour = white): Raster {
  const raster = new Raster(Math.max(1, text.length * 4), 5);
  [...text.toUpperCase()].forEach((letter, n) => {
    [...(letters[letter] ?? "00000")].forEach((line, y) => {
      for (let x = 0; x < 3; x++) if (Number(line) & (4 >> x)) raster.set(n * 4 + x, y, colour);
    });
  });
  return raster;
}
