import { base64ToBytes, bytesToBase64 } from '@/services/base64';
import type { MicrophoneChunk } from '@/services/device/liveAudio/pcmMicrophone.types';
import { SPEECH_CHANNELS, SPEECH_SAMPLE_RATE } from '@/services/device/media/speech';

/** How much of the silence before the first word is kept. */
const LEAD_CHUNKS = 5;
/** At ten chunks a second. Anything shorter is a click or a breath. */
const LEAST_SPEECH_CHUNKS = 3;
const BYTES_PER_SAMPLE = 2;
/** 100 seconds, or 3.2 MB. The service accepts no requests that are much larger. */
const CHUNKS_PER_FILE = 1000;

const isSpeech = ({ rms, peak }: MicrophoneChunk) => rms >= 0.01 || peak >= 0.05;

/** Collects speech that hasn't come back as final text, to transcribe it as a file. */
export function createUntranscribedSpeech() {
  let chunks: MicrophoneChunk[] = [];
  let speechChunks = 0;

  return {
    /** Returns whether the chunk contains speech. */
    add(chunk: MicrophoneChunk) {
      const isSpoken = isSpeech(chunk);
      chunks.push(chunk);
      if (isSpoken) speechChunks += 1;
      if (speechChunks === 0) chunks = chunks.slice(-LEAD_CHUNKS);
      return isSpoken;
    },
    clear() {
      chunks = [];
      speechChunks = 0;
    },
    hasSpeech: () => speechChunks >= LEAST_SPEECH_CHUNKS,
    /** Returns one WAV file, or several for long speech. */
    toWavs: () =>
      Array.from({ length: Math.ceil(chunks.length / CHUNKS_PER_FILE) }, (_, index) => {
        const start = index * CHUNKS_PER_FILE;
        return encodeWav(
          chunks.slice(start, start + CHUNKS_PER_FILE).map(({ base64 }) => base64ToBytes(base64)),
        );
      }),
  };
}

/** Returns a WAV file in base64: a header of 44 bytes, then the samples. */
function encodeWav(pieces: Uint8Array[]) {
  const length = pieces.reduce((sum, piece) => sum + piece.length, 0);
  const file = new Uint8Array(44 + length);
  const head = new DataView(file.buffer);
  const writeText = (at: number, text: string) => {
    for (let index = 0; index < text.length; index++) head.setUint8(at + index, text.charCodeAt(index));
  };
  writeText(0, 'RIFF');
  head.setUint32(4, 36 + length, true);
  writeText(8, 'WAVEfmt ');
  head.setUint32(16, 16, true);
  // PCM: uncompressed samples.
  head.setUint16(20, 1, true);
  head.setUint16(22, SPEECH_CHANNELS, true);
  head.setUint32(24, SPEECH_SAMPLE_RATE, true);
  head.setUint32(28, SPEECH_SAMPLE_RATE * SPEECH_CHANNELS * BYTES_PER_SAMPLE, true);
  head.setUint16(32, SPEECH_CHANNELS * BYTES_PER_SAMPLE, true);
  head.setUint16(34, 8 * BYTES_PER_SAMPLE, true);
  writeText(36, 'data');
  head.setUint32(40, length, true);
  let at = 44;
  for (const piece of pieces) {
    file.set(piece, at);
    at += piece.length;
  }
  return bytesToBase64(file.buffer);
}
