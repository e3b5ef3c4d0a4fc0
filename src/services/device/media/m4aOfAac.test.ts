/*
 * Builds small AAC streams by hand, converts them with `m4aOfAac`, and reads the frames back
 * through the index in the result. Wrong sizes or a wrong start position would therefore return
 * other bytes.
 */
import { m4aOfAac } from './m4aOfAac';

/** A frame of AAC LC, 16 kHz, mono. */
const frame = (...sound: number[]) => {
  const size = sound.length + 7;
  // The size includes the 7 header bytes and is spread over three of them: for `frame(1, 2, 3)`,
  // 10 becomes 0, 1 and 2 (in the top three bits).
  return [0xff, 0xf1, 0x60, 0x40 | (size >> 11), (size >> 3) & 255, ((size & 7) << 5) | 31, 0xfc, ...sound];
};
const [first, second, third] = [frame(1, 2, 3), frame(4), frame(5, 6, 7, 8)];

/** Reads the frames like a player, from the table of their sizes and the position of the first one. */
function play(bytes: Uint8Array) {
  const file = Buffer.from(bytes);
  const numberInBox = (type: string, place: number) => file.readUInt32BE(file.indexOf(type) + 4 + place);
  let start = numberInBox('stco', 8);
  return Array.from({ length: numberInBox('stsz', 8) }, (_, index) => {
    const size = numberInBox('stsz', 12 + 4 * index);
    start += size;
    return [...file.subarray(start - size, start)];
  });
}

// In the last case, the zeros fill the 11 bytes that the third header announces, so only the
// missing header after them reveals the incomplete frame.
test.each([
  ['whole', [...first, ...second, ...third], [[1, 2, 3], [4], [5, 6, 7, 8]]],
  ['cut within a frame', [...first, ...second, ...third.slice(0, -1)], [[1, 2, 3], [4]]],
  [
    'cut before its last frame was written',
    [...first, ...second, ...third.slice(0, 8), ...Array(99).fill(0)],
    [[1, 2, 3], [4]],
  ],
])('a recording that is %s can be played up to there', (_, aac, sound) => {
  const m4a = m4aOfAac(Uint8Array.from(aac));
  expect(m4a && play(m4a.bytes)).toEqual(sound);
  // A frame has 1024 samples, which last 64 ms at 16 kHz.
  expect(m4a?.durationMs).toBe(64 * sound.length);
});

test.each([[[]], [[0, 0, 0, 0, 0, 0, 0, 0, 0]], [first.slice(0, 9)]])('%j has no sound', (aac) => {
  expect(m4aOfAac(Uint8Array.from(aac))).toBeNull();
});
