// The sound of simulated voices: a hum with the rhythm of speech.

export const WORD_MS = 260;
const SAMPLE_RATE = 24_000;

/** Returns mono PCM with 16 bits. */
export function speechSound(word: string, voice: string, sampleRate = SAMPLE_RATE): Buffer {
  const samples = Math.round((WORD_MS * sampleRate) / 1000);
  const pitch = 110 + (sumOf(voice) % 110) + (sumOf(word) % 30);
  const overtone = 2 + (sumOf(word) % 4);
  const sound = Buffer.alloc(samples * 2);
  for (let at = 0; at < samples; at++) {
    const angle = (2 * Math.PI * pitch * at) / sampleRate;
    const volume = Math.sin((Math.PI * at) / samples);
    sound.writeInt16LE(
      Math.round(volume * (Math.sin(angle) + Math.sin(overtone * angle) / 2) * 7000),
      at * 2,
    );
  }
  return sound;
}

const sumOf = (text: string) => [...text].reduce((sum, letter) => sum + letter.charCodeAt(0), 0);

/** Whether mono PCM with 16 bits is louder than the noise of a room. */
export function isLoud(sound: Buffer) {
  for (let at = 0; at + 1 < sound.length; at += 2) if (Math.abs(sound.readInt16LE(at)) > 1500) return true;
  return false;
}

/** Converts mono PCM with 16 bits and 24,000 samples a second. */
export function toWav(sound: Buffer) {
  const head = Buffer.from('RIFF....WAVEfmt ....................data....');
  head.writeUInt32LE(36 + sound.length, 4);
  // The length of this section, PCM, one channel, samples a second, bytes a second, bytes a sample, bits a sample.
  head.writeUInt32LE(16, 16);
  head.writeUInt16LE(1, 20);
  head.writeUInt16LE(1, 22);
  head.writeUInt32LE(SAMPLE_RATE, 24);
  head.writeUInt32LE(2 * SAMPLE_RATE, 28);
  head.writeUInt16LE(2, 32);
  head.writeUInt16LE(16, 34);
  head.writeUInt32LE(sound.length, 40);
  return Buffer.concat([head, sound]);
}
