// Detects when the user speaks in a simulated call, and reports a scripted line as their words.

import { isLoud } from './speechSound';

/** For 16-bit sound with 16,000 samples a second. */
const BYTES_PER_MS = 32;
const WORD_MS = 200;
/** Speech ends after this time at the latest, because a fake microphone or a noisy room is never silent. */
const LONGEST_SPEECH_MS = 2500;

type Listener = {
  /** Returns the line that is "heard" next. Without one, all sound counts as noise. */
  nextLine: () => string | undefined;
  onStart: () => void;
  onWords: (words: string) => void;
  onEnd: (line: string) => void;
};

export function createSpeechDetector(silenceMs: number, { nextLine, onStart, onWords, onEnd }: Listener) {
  let speech: { line: string; reportedWords: number; lengthMs: number; quietMs: number } | null = null;

  function reportWords(count: number) {
    const words = speech?.line.split(' ').slice(speech.reportedWords, count) ?? [];
    if (!speech || words.length === 0) return;
    speech.reportedWords += words.length;
    onWords(` ${words.join(' ')}`);
  }

  function end() {
    if (!speech) return;
    const { line } = speech;
    reportWords(Infinity);
    speech = null;
    onEnd(line);
  }

  function hear(sound: Buffer) {
    const isSpeech = isLoud(sound);
    const line = !speech && isSpeech && nextLine();
    if (line) {
      speech = { line, reportedWords: 0, lengthMs: 0, quietMs: 0 };
      onStart();
    }
    if (!speech) return;
    const soundMs = sound.length / BYTES_PER_MS;
    speech.lengthMs += soundMs;
    speech.quietMs = isSpeech ? 0 : speech.quietMs + soundMs;
    reportWords(Math.ceil(speech.lengthMs / WORD_MS));
    if (speech.quietMs >= silenceMs || speech.lengthMs >= LONGEST_SPEECH_MS) end();
  }

  return { hear, end };
}
