/*
 * Turns raw RGBA pixels into the bytes of a PNG with indexed colour. The commonest colours claim
 * palette entries first, and a rarer one close to an entry shares it, so some precision is lost.
 * The pixels then become one-byte indexes, and the framed chunks are joined in the order PNG
 * requires, with the palette and its alpha values ahead of the image data.
 */
import { crc32, deflateSync } from 'node:zlib';

function chunk(type: string, data: Buffer): Buffer {
  const framed = Buffer.concat([Buffer.alloc(4), Buffer.from(type), data, Buffer.alloc(4)]);
  framed.writeUInt32BE(data.length);
  // The checksum covers type and data but not the length, so the four bytes at either end are left
  // out.
  framed.writeUInt32BE(crc32(framed.subarray(4, -4)), framed.length - 4);
  return framed;
}

const channelsOf = (color: number) => [24, 16, 8, 0].map((shift) => (color >>> shift) & 0xff);

const distance = (a: number[], b: number[]) =>
  a.reduce((sum, value, at) => sum + (value - (b[at] ?? 0)) ** 2, 0);

/** RGBA pixels as a PNG with a palette: a quarter of the size, for a drawing in flat colours. */
export function palettePng(pixels: Buffer, width: number, height: number): Buffer {
  const colors = Array.from({ length: width * height }, (_, at) => pixels.readUInt32BE(at * 4));
  const commonestFirst = [...Map.groupBy(colors, (color) => color)].sort(
    ([, a], [, b]) => b.length - a.length,
  );

  const palette: number[][] = [];
  const entryOf = new Map<number, number>();
  for (const [color] of commonestFirst) {
    const channels = channelsOf(color);
    const distances = palette.map((entry) => distance(entry, channels));
    const least = Math.min(...distances);
    // For the first colour `Math.min()` of nothing is Infinity, so it gets an entry. One channel
    // off by 24 gives 576 and shares; off by 25 gives 625 and counts as new. The cap of 256 keeps
    // each index within a byte.
    const isNew = least > 24 ** 2 && palette.length < 256;
    entryOf.set(color, isNew ? palette.push(channels) - 1 : distances.indexOf(least));
  }

  // Each line begins with the number of its filter, here 0 for none.
  const lines = Buffer.alloc((width + 1) * height);
  // With a width of 3, pixel 4 lands on byte 4 + 1 + 1 = 6, after the second line's filter byte 4
  // and its first pixel at 5.
  colors.forEach((color, at) => (lines[at + Math.floor(at / width) + 1] = entryOf.get(color) ?? 0));
  const header = Buffer.from([0, 0, 0, 0, 0, 0, 0, 0, 8, 3, 0, 0, 0]);
  header.writeUInt32BE(width);
  header.writeUInt32BE(height, 4);

  return Buffer.concat([
    Buffer.from('89504e470d0a1a0a', 'hex'),
    chunk('IHDR', header),
    chunk('PLTE', Buffer.from(palette.flatMap((entry) => entry.slice(0, 3)))),
    chunk('tRNS', Buffer.from(palette.flatMap((entry) => entry.slice(3)))),
    chunk('IDAT', deflateSync(lines, { level: 9 })),
    chunk('IEND', Buffer.alloc(0)),
  ]);
}
