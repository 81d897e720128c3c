/** Number of Ogg pages in each part. Five pages last about three seconds. */
const pagesPerPart = 5;

/** A part of an Ogg file. It can be decoded like a whole file. */
export interface OggPart {
  /**
   * Number of new samples at the end of the decoded part. Skip the samples before them, which only repeat the end of
   * the previous part. The decoder needs that repetition to start correctly.
   */
  samples: number;
  file(): ArrayBuffer;
}

/** Cuts an Ogg file into parts. Together, the new samples of all parts are exactly those of the whole file. */
export function cutOgg(bytes: Uint8Array): OggPart[] {
  const view = new DataView(bytes.buffer, bytes.byteOffset);
  const pages: { start: number; end: number; samples: number }[] = [];
  for (let start = 0; start < bytes.length; ) {
    const segments = bytes.subarray(start + 27, start + 27 + bytes[start + 26]);
    const end = segments.reduce((sum, size) => sum + size, start + 27 + segments.length);
    // `samples` is the number of samples from the start of the file to the end of this page.
    pages.push({ start, end, samples: Number(view.getBigInt64(start + 6, true)) });
    start = end;
  }
  const music = pages.findIndex(({ samples }) => samples > 0);
  const head = bytes.subarray(0, pages[music]?.start);
  const cuts: OggPart[] = [];
  for (let from = music; from >= 0 && from < pages.length; from += pagesPerPart) {
    const runUp = pages[Math.max(from - 1, music)];
    const last = pages[Math.min(from + pagesPerPart, pages.length) - 1];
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
