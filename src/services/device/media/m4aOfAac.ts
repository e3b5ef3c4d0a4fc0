// Puts a raw AAC recording into an M4A file. Raw AAC survives if the recording is cut off, but the service expects M4A
// from phones.
// An M4A file consists of boxes with a size and a name: "ftyp" is the type of the file, "moov" the index of the sound's
// frames, and "mdat" the sound itself.

const FRAME_SAMPLES = 1024;
/** MPEG-4 headers refer to a sample rate by its index in this list. */
const SAMPLE_RATES = [
  96_000, 88_200, 64_000, 48_000, 44_100, 32_000, 24_000, 22_050, 16_000, 12_000, 11_025, 8000, 7350,
];

type Frames = { profile: number; rateIndex: number; channels: number; starts: number[]; sizes: number[] };

function findFrames(aac: Uint8Array): Frames | null {
  const byteAt = (place: number) => aac[place] ?? 0;
  const frames: Frames = {
    // Frames count the profiles from 0, and M4A files from 1.
    profile: (byteAt(2) >> 6) + 1,
    rateIndex: (byteAt(2) >> 2) & 15,
    channels: ((byteAt(2) & 1) << 2) | (byteAt(3) >> 6),
    starts: [],
    sizes: [],
  };
  for (let start = 0; start + 7 <= aac.length; ) {
    // A frame begins with twelve 1 bits. Its header has 9 bytes with a checksum, and 7 without.
    const isFrame = byteAt(start) === 0xff && (byteAt(start + 1) & 0xf6) === 0xf0;
    const headerSize = byteAt(start + 1) & 1 ? 7 : 9;
    const size = ((byteAt(start + 3) & 3) << 11) | (byteAt(start + 4) << 3) | (byteAt(start + 5) >> 5);
    if (!isFrame) {
      // The recorder has reserved this space for more frames. The last frame before it may be incomplete.
      frames.starts.pop();
      frames.sizes.pop();
    }
    if (!isFrame || size <= headerSize || start + size > aac.length) break;
    frames.starts.push(start + headerSize);
    frames.sizes.push(size - headerSize);
    start += size;
  }
  return frames.starts.length > 0 && SAMPLE_RATES[frames.rateIndex] ? frames : null;
}

const uint32 = (value: number) => [value >>> 24, (value >>> 16) & 255, (value >>> 8) & 255, value & 255];
const zeros = (length: number) => new Array<number>(length).fill(0);
const ascii = (value: string) => [...value].map((letter) => letter.charCodeAt(0));
const UNKNOWN_LANGUAGE = [0x55, 0xc4, 0, 0];
const NO_ROTATION = [0x10000, 0, 0, 0, 0x10000, 0, 0, 0, 0x40000000].flatMap(uint32);

function box(type: string, ...parts: number[][]) {
  const size = parts.reduce((sum, part) => sum + part.length, 8);
  return uint32(size).concat(ascii(type), ...parts);
}

/**
 * Describes the stream in parts that begin with a tag and a length: 3 is the stream, 4 the decoder, 5 its
 * configuration, and 6 the packets. 0x40 stands for MPEG-4 audio.
 */
function describeStream({ profile, rateIndex, channels }: Frames) {
  const config = [(profile << 3) | (rateIndex >> 1), ((rateIndex & 1) << 7) | (channels << 3)];
  const decoder = [0x40, 0x15, ...zeros(11), 5, config.length, ...config];
  const stream = [0, 1, 0, 4, decoder.length, ...decoder, 6, 1, 2];
  return box('esds', zeros(4), [3, stream.length], stream);
}

/**
 * Returns the "moov" box, whose numbers are mostly prescribed. Its last four bytes are for the position of the first
 * frame, which `m4aOfAac` fills in.
 */
function writeIndex(frames: Frames, rate: number) {
  const count = frames.sizes.length;
  const duration = count * FRAME_SAMPLES;
  const soundFormat = box(
    'mp4a',
    [...zeros(7), 1, ...zeros(8)],
    [0, frames.channels, 0, 16, ...zeros(4), ...uint32(rate).slice(2), 0, 0],
    describeStream(frames),
  );
  const sampleTable = box(
    'stbl',
    box('stsd', zeros(4), uint32(1), soundFormat),
    box('stts', zeros(4), uint32(1), uint32(count), uint32(FRAME_SAMPLES)),
    box('stsc', zeros(4), uint32(1), uint32(1), uint32(count), uint32(1)),
    box('stsz', zeros(8), uint32(count), frames.sizes.flatMap(uint32)),
    box('stco', zeros(4), uint32(1), uint32(0)),
  );
  const dataReference = box('dinf', box('dref', zeros(4), uint32(1), box('url ', uint32(1))));
  const media = box(
    'mdia',
    box('mdhd', zeros(12), uint32(rate), uint32(duration), UNKNOWN_LANGUAGE),
    box('hdlr', zeros(8), ascii('soun'), zeros(13)),
    box('minf', box('smhd', zeros(8)), dataReference, sampleTable),
  );
  const track = box(
    'trak',
    box(
      'tkhd',
      // The track is enabled (1), and is part of the movie (2) and of its preview (4).
      uint32(7),
      zeros(8),
      uint32(1),
      zeros(4),
      uint32(duration),
      zeros(12),
      [1, 0, 0, 0],
      NO_ROTATION,
      zeros(8),
    ),
    media,
  );
  const movieHeader = [
    uint32(rate),
    uint32(duration),
    uint32(0x10000),
    [1, 0],
    zeros(10),
    NO_ROTATION,
    zeros(24),
    uint32(2),
  ];
  return box('moov', box('mvhd', zeros(12), ...movieHeader), track);
}

/** Returns null if there is no sound. */
export function m4aOfAac(aac: Uint8Array) {
  const frames = findFrames(aac);
  const rate = frames && SAMPLE_RATES[frames.rateIndex];
  if (!frames || !rate) return null;
  const fileType = box('ftyp', ascii('M4A '), zeros(4), ascii('M4A mp42isom'));
  const index = writeIndex(frames, rate);
  const indexEnd = fileType.length + index.length;
  const soundSize = frames.sizes.reduce((sum, size) => sum + size, 8);

  const bytes = new Uint8Array(indexEnd + soundSize);
  bytes.set(fileType);
  bytes.set(index, fileType.length);
  // The first frame comes after the size and the name of the "mdat" box.
  bytes.set(uint32(indexEnd + 8), indexEnd - 4);
  bytes.set([...uint32(soundSize), ...ascii('mdat')], indexEnd);
  let end = indexEnd + 8;
  for (const [frame, start] of frames.starts.entries()) {
    const size = frames.sizes[frame] ?? 0;
    bytes.set(aac.subarray(start, start + size), end);
    end += size;
  }
  return { bytes, durationMs: (frames.sizes.length * FRAME_SAMPLES * 1000) / rate };
}
