/**
 * Draws the paper textures of the page background: `npx tsx scripts/assets/paperTextures.ts`. Specks that cross an edge
 * continue at the opposite one, so that the tiles repeat without a seam.
 */
import { writeFileSync } from 'node:fs';
import path from 'node:path';
import { crc32, deflateSync } from 'node:zlib';

type Speck = { x: number; y: number; darkness: number };

const between = (low: number, high: number) => low + (high - low) * Math.random();

function* grain(size: number): Generator<Speck> {
  for (let count = size * size * 0.6; count > 0; count--) {
    yield { x: between(0, size), y: between(0, size), darkness: between(-0.8, 0.8) };
  }
}

function* fibers(size: number): Generator<Speck> {
  for (let count = 220; count > 0; count--) {
    const darkness = Math.random() < 0.6 ? 0.22 : -0.22;
    const bend = between(-0.014, 0.014);
    let [x, y, direction] = [between(0, size), between(0, size), between(0, 2 * Math.PI)];
    for (let length = between(20, 80); length > 0; length -= 0.5) {
      yield { x, y, darkness };
      x += Math.cos(direction) / 2;
      y += Math.sin(direction) / 2;
      direction += bend;
    }
  }
}

/** Returns how dark each pixel is. Negative values are light. */
function drawTile(size: number, specks: Iterable<Speck>) {
  const rows = Array.from({ length: size }, () => new Array<number>(size).fill(0));
  for (const speck of specks) {
    // Spreads the speck over the four pixels around its position.
    for (const x of [Math.floor(speck.x), Math.floor(speck.x) + 1]) {
      for (const y of [Math.floor(speck.y), Math.floor(speck.y) + 1]) {
        const share = (1 - Math.abs(speck.x - x)) * (1 - Math.abs(speck.y - y));
        const row = rows.at(y % size) ?? [];
        row.splice(x % size, 1, (row.at(x % size) ?? 0) + speck.darkness * share);
      }
    }
  }
  return rows;
}

/** Shade 0 is transparent. Shades 1 to 7 are black and 9 to 15 white, with increasing opacity. */
const palette = Array.from({ length: 16 }, (_, shade) => ({
  color: shade < 8 ? 0 : 255,
  alpha: Math.round(((shade % 8) / 7) * 255),
}));

function shadeOf(darkness: number) {
  const strength = Math.min(7, Math.round(Math.abs(darkness) * 7));
  return strength && darkness < 0 ? strength + 8 : strength;
}

function encodePng(rows: number[][]) {
  const header = Buffer.alloc(13);
  header.writeUInt32BE(rows.length, 0);
  header.writeUInt32BE(rows.length, 4);
  header.set([4, 3], 8); // four bits per pixel, colours from a palette
  // Each pixel is one hexadecimal digit. A row begins with "00", which means "no filter".
  const pixels = rows.map((row) => `00${row.map((darkness) => shadeOf(darkness).toString(16)).join('')}`);

  return Buffer.concat([
    Buffer.from('89504e470d0a1a0a', 'hex'),
    chunk('IHDR', header),
    chunk('PLTE', Buffer.from(palette.flatMap(({ color }) => [color, color, color]))),
    chunk('tRNS', Buffer.from(palette.map(({ alpha }) => alpha))),
    chunk('IDAT', deflateSync(Buffer.from(pixels.join(''), 'hex'), { level: 9 })),
    chunk('IEND', Buffer.alloc(0)),
  ]);
}

function chunk(type: string, data: Buffer) {
  const body = Buffer.concat([Buffer.from(type), data]);
  const framed = Buffer.alloc(body.length + 8);
  framed.writeUInt32BE(data.length, 0);
  framed.set(body, 4);
  framed.writeUInt32BE(crc32(body), body.length + 4);
  return framed;
}

for (const [name, size, specks] of [
  ['paper-grain-192', 192, grain(192)],
  ['paper-fiber-288', 288, fibers(288)],
] as const) {
  const file = path.join(__dirname, '../../assets/textures', `${name}.png`);
  writeFileSync(file, encodePng(drawTile(size, specks)));
}
