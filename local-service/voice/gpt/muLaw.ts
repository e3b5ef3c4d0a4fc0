// The telephone codec G.711 (µ-law), with one byte for each sample. All WebRTC implementations support it, and it needs
// no library.

const BIAS = 0x84;

export function toMuLaw(pcm: Buffer) {
  return Buffer.from(
    Array.from({ length: pcm.length / 2 }, (_, at) => {
      const sample = pcm.readInt16LE(at * 2);
      const size = Math.min(Math.abs(sample) + BIAS, 0x7fff);
      const exponent = 24 - Math.clz32(size);
      return ~((sample < 0 ? 0x80 : 0) | (exponent << 4) | ((size >> (exponent + 3)) & 0x0f)) & 0xff;
    }),
  );
}

/** Repeats each sample, because the sound has 8,000 samples a second, and speech detection expects 16,000. */
export function fromMuLaw(bytes: Buffer) {
  const pcm = Buffer.alloc(bytes.length * 4);
  for (const [at, byte] of bytes.entries()) {
    const size = ((((~byte & 0x0f) << 3) + BIAS) << ((~byte >> 4) & 7)) - BIAS;
    for (const offset of [0, 2]) pcm.writeInt16LE(~byte & 0x80 ? -size : size, at * 4 + offset);
  }
  return pcm;
}
