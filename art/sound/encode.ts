import { createMp3Encoder, createOggEncoder } from "wasm-media-encoders";
import { rate, type Sound } from "./synth";

function wav(sound: Sound): Buffer {
  const file = Buffer.alloc(44 + 2 * sound.length);
  file.write("RIFF", 0);
  file.writeUInt32LE(file.length - 8, 4);
  file.write("WAVEfmt ", 8);
  file.writeUInt32LE(16, 16);
  file.writeUInt16LE(1, 20); // plain samples
  file.writeUInt16LE(1, 22); // of one channel
  file.writeUInt32LE(rate, 24);
  file.writeUInt32LE(2 * rate, 28);
  file.writeUInt16LE(2, 32);
  file.writeUInt16LE(16, 34);
  file.write("data", 36);
  file.writeUInt32LE(2 * sound.length, 40);
  for (const [i, sample] of sound.entries()) file.writeInt16LE(Math.round(sample * 32767), 44 + 2 * i);
  return file;
}

/** A sound as a file of the kind that its path names. The same sound gives the same file. */
export async function encode(sound: Sound, path: string, quality: number): Promise<Buffer> {
  if (path.endsWith(".wav")) return wav(sound);
  const shape = { channels: 1, sampleRate: rate } as const;
  const encoder = path.endsWith(".mp3") ? await createMp3Encoder() : await createOggEncoder();
  if (encoder.mimeType === "audio/mpeg") encoder.configure({ ...shape, vbrQuality: 4 });
  else encoder.configure({ ...shape, vbrQuality: quality, oggSerialNo: 1 });
  // The encoder hands out the same memory each time.
  const start = Buffer.from(encoder.encode([sound]));
  return Buffer.concat([start, Buffer.from(encoder.finalize())]);
}
