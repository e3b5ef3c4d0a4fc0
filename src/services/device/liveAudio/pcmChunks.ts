import { SPEECH_SAMPLE_RATE } from '../media/speech';
import type { MicrophoneChunk, MicrophoneOptions } from './pcmMicrophone.types';

/** A tenth of a second. */
export const SAMPLES_PER_CHUNK = SPEECH_SAMPLE_RATE / 10;

/** Encodes samples from -1 to 1 with 16 bits each, and measures how loud they are. */
export function toChunk(samples: Float32Array): MicrophoneChunk {
  let bytes = '';
  let squares = 0;
  let peak = 0;
  for (const raw of samples) {
    const sample = Math.max(-1, Math.min(1, raw));
    const value = Math.round(sample * 0x7fff);
    bytes += String.fromCharCode(value & 0xff, (value >> 8) & 0xff);
    squares += sample * sample;
    peak = Math.max(peak, Math.abs(sample));
  }
  return { base64: btoa(bytes), rms: Math.sqrt(squares / (samples.length || 1)), peak };
}

/** Turns samples of any rate into chunks of speech. */
export function createChunker(inputRate: number, options: Pick<MicrophoneOptions, 'onChunk'>) {
  const chunk = new Float32Array(SAMPLES_PER_CHUNK);
  let filled = 0;
  // Each output sample is the mean of the input samples in its time span, which damps frequencies that are too high. At
  // 48,000 Hz, these are three: each adds 16,000 to `due`, and 48,000 end the span.
  let sum = 0;
  let count = 0;
  let due = 0;

  function flush() {
    if (filled > 0) options.onChunk(toChunk(chunk.subarray(0, filled)));
    filled = 0;
  }

  function add(samples: Float32Array) {
    for (const sample of samples) {
      sum += sample;
      count += 1;
      due += SPEECH_SAMPLE_RATE;
      if (due < inputRate) continue;
      // At a lower input rate, one input sample makes several output samples.
      for (; due >= inputRate; due -= inputRate) {
        chunk[filled++] = sum / count;
        if (filled === chunk.length) flush();
      }
      sum = 0;
      count = 0;
    }
  }

  return { add, flush };
}
