/** Pages of an Ogg that are cut out together: about three seconds of a track. */
const length = 5;

/** A part of an Ogg, as a file of its own. */
export interface Cut {
  /** It ends with as many samples that no other part has. Those before are the run-up that a decoder needs. */
  samples: number;
  file(): ArrayBuffer;
}

/** Cuts an Ogg file into parts that browsers decode to the very samples of the whole. */
export function cutOgg(bytes: Uint8Array): Cut[] {
  const view = new DataView(bytes.buffer, bytes.byteOffset);
  const pages: { start: number; end: number; samples: number }[] = [];
  for (let start = 0; start < bytes.length; ) {
    const segments = bytes.subarray(start + 27, start + 27 + bytes[start + 26]);
    const end = segments.reduce((sum, size) => sum + size, start + 27 + segments.length);
    // How many samples there are up to its end.
    pages.push({ start, end, samples: Number(view.getBigInt64(start + 6, true)) });
    start = end;
  }
  const music = pages.findIndex(({ samples }) => samples > 0);
  const head = bytes.subarray(0, pages[music]?.start);
  const cuts: Cut[] = [];
  for (let from = music; from >= 0 && from < pages.length; from += length) {
    const runUp = pages[Math.max(from - 1, music)];
    const last = pages[Math.min(from + length, pages.length) - 1];
    const before = from > music ? pages[from - 1].samples : 0;
    cuts.push({
      samples: last.samples - before,
      file: () => {
        const part = bytes.subarray(runUp.start, last.end);
        const file = new Uint8Array(head.length + part.length);
        file.set(head);
        file.set(part, head.length);
        return file.buffer;
      },
    });
  }
  return cuts;
}
