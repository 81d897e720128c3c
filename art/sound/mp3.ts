import { rate } from "./synth";

/** The number of samples in an MP3 frame. */
const frame = 1152;
/** The number of silent samples that the encoder adds at the start. */
const delay = 576;

const bitrates = [0, 32, 40, 48, 56, 64, 80, 96, 112, 128, 160, 192, 224, 256, 320];

/** Returns the size in bytes of the frame that starts at `at`. */
function size(file: Buffer, at: number): number {
  const kind = file[at + 2];
  return Math.floor((frame / 8) * ((1000 * bitrates[kind >> 4]) / rate)) + ((kind >> 1) & 1);
}

/** Returns the checksum that audio players expect in the first frame of an MP3 file. */
function checksum(bytes: Buffer): number {
  let sum = 0;
  for (const byte of bytes) {
    sum ^= byte;
    for (let bit = 0; bit < 8; bit++) sum = sum & 1 ? (sum >>> 1) ^ 0xa001 : sum >>> 1;
  }
  return sum;
}

/**
 * Adds a frame at the start of an MP3 file that tells audio players how many samples the file has. Otherwise, they
 * would also play the silence that encoders add at both ends, and loops would have a gap. The file must have one
 * channel.
 */
export function withSampleCount(file: Buffer, samples: number): Buffer {
  let frames = 0;
  for (let at = 0; at < file.length; at += size(file, at)) frames++;
  const padding = frames * frame - delay - samples;

  const head = Buffer.from([0xff, 0xfb, 0x58, 0xc4]);
  const tag = Buffer.alloc(size(head, 0));
  head.copy(tag);
  let at = tag.write("Xing", 21) + 21;
  at = tag.writeUInt32BE(0b1111, at); // flags: all four fields follow
  at = tag.writeUInt32BE(frames, at);
  at = tag.writeUInt32BE(file.length + tag.length, at);
  for (let part = 0; part < 100; part++) at = tag.writeUInt8(Math.floor(part * 2.56), at);
  at = tag.writeUInt32BE(50, at); // quality
  tag.write("LAME3.100", at);
  tag.writeUIntBE((delay << 12) | padding, at + 21, 3);
  tag.writeUInt32BE(file.length + tag.length, at + 28);
  tag.writeUInt16BE(checksum(tag.subarray(0, at + 34)), at + 34);
  return Buffer.concat([tag, file]);
}
