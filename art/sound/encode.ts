import { createMp3Encoder, createOggEncoder } from "wasm-media-encoders";
import { mix } from "./master";
import { withSampleCount } from "./mp3";
import { rate, type Sound } from "./synth";

function wav(sound: Sound): Buffer {
  const file = Buffer.alloc(44 + 2 * sound.length);
  file.write("RIFF", 0);
  file.writeUInt32LE(file.length - 8, 4);
  file.write("WAVEfmt ", 8);
  file.writeUInt32LE(16, 16);
  file.writeUInt16LE(1, 20); // format: uncompressed samples
  file.writeUInt16LE(1, 22); // number of channels
  file.writeUInt32LE(rate, 24);
  file.writeUInt32LE(2 * rate, 28);
  file.writeUInt16LE(2, 32);
  file.writeUInt16LE(16, 34);
  file.write("data", 36);
  file.writeUInt32LE(2 * sound.length, 40);
  for (const [i, sample] of sound.entries()) file.writeInt16LE(Math.round(sample * 32767), 44 + 2 * i);
  return file;
}

/**
 * Encodes a sound in the format of its file name. Long sounds get a lower quality to save space. The same sound
 * always gives the same file.
 */
export async function encode(channels: Sound[], path: string, long: boolean): Promise<Buffer> {
  if (path.endsWith(".wav")) return wav(mix(channels));
  const mp3 = path.endsWith(".mp3");
  const shape = { channels: channels.length as 1 | 2, sampleRate: rate };
  const encoder = mp3 ? await createMp3Encoder() : await createOggEncoder();
  if (encoder.mimeType === "audio/mpeg")
    encoder.configure({ ...shape, vbrQuality: long ? 7 : 4, outputSampleRate: rate });
  else encoder.configure({ ...shape, vbrQuality: long ? 0.5 : 4, oggSerialNo: 1 });
  // Copy the result, because the encoder reuses its memory for the next one.
  const start = Buffer.from(encoder.encode(channels));
  const file = Buffer.concat([start, Buffer.from(encoder.finalize())]);
  return mp3 ? withSampleCount(file, channels[0].length) : file;
}
