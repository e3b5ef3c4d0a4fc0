/*
 * Decodes chunks back to numbers to check the 16-bit encoding, the loudness values, and the
 * resampling of input that arrives in small blocks.
 */
import { createChunker, toChunk } from './pcmChunks';
import type { MicrophoneChunk } from './pcmMicrophone.types';

const samplesOf = ({ base64 }: MicrophoneChunk) => {
  const bytes = Buffer.from(base64, 'base64');
  return Array.from({ length: bytes.length / 2 }, (_, index) => bytes.readInt16LE(index * 2));
};

test('a chunk has 16-bit samples, and clips those that are too loud', () => {
  const chunk = toChunk(Float32Array.of(0, 1, -3, 0));
  expect(samplesOf(chunk)).toEqual([0, 32767, -32767, 0]);
  // Measured after clipping: -3 counts as -1, so the mean square is 2 / 4.
  expect(chunk).toMatchObject({ peak: 1, rms: Math.sqrt(0.5) });
});

test.each([48_000, 44_100, 16_000, 8000])('a tone recorded at %i Hz keeps its length and pitch', (rate) => {
  const chunks: MicrophoneChunk[] = [];
  const chunker = createChunker(rate, { onChunk: (chunk) => chunks.push(chunk) });
  const tone = Float32Array.from({ length: rate / 4 }, (_, at) => Math.cos((2 * Math.PI * 400 * at) / rate));
  for (let at = 0; at < tone.length; at += 128) chunker.add(tone.subarray(at, at + 128));
  chunker.flush();

  // A quarter of a second gives 4000 samples; the last 800 come only from `flush`.
  expect(chunks.map((chunk) => samplesOf(chunk).length)).toEqual([1600, 1600, 800]);
  const signs = chunks.flatMap(samplesOf).map((sample) => sample > 0);
  // Counts rises from negative to positive: 400 Hz for 0.25 s makes 100.
  expect(signs.filter((sign, at) => sign && signs[at - 1] === false)).toHaveLength(100);
});
