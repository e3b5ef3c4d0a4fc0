/** A stretch of speech, a typed text, or the sources of a lookup. */
export type LiveTurn = {
  id: string;
  role: 'user' | 'model';
  /** Typed texts aren't corrected like transcribed speech. */
  isTyped?: boolean;
  transcript: string;
  /** A transcript that may still change. Both engines leave it empty. */
  interimTranscript: string;
  isActive: boolean;
  /** When the turn began, in epoch milliseconds. */
  timestamp: number;
  durationMs: number;
};

/** What one speaker said in a row. Id and time are those of its first turn. */
export type MergedLiveTurn = LiveTurn & { sourceTurnIds: string[] };

/**
 * "Hi. How are you?" gives two sentences. "।" ends a sentence in Hindi, "۔" in Urdu. In Chinese and Japanese, no space
 * follows, but there may be another mark: "！？" or "。」".
 */
const splitSentences = (text: string) => text.split(/(?<=[.!?…।۔])\s+|(?<=[。！？])(?![。！？」』）”])\s*/);

/** Prepares a line for comparison: "Hello  there." gives "hello there". */
export const normalizeSpokenLine = (text: string) =>
  text
    .trim()
    .replace(/\s+/g, ' ')
    .replace(/[.!?…।۔。！？]+$/, '')
    .toLowerCase();

const ENDS_IN_WORD = /[\p{L}\p{M}\p{N}]$/u;
const BEGINS_IN_WORD = /^[\p{L}\p{M}\p{N}]/u;

/** Compares whole words only: "piano" doesn't end with "no". */
const endsWithWords = (text: string, end: string) =>
  text.endsWith(end) && !ENDS_IN_WORD.test(text.slice(0, text.length - end.length));
const beginsWithWords = (text: string, start: string) =>
  text.startsWith(start) && !BEGINS_IN_WORD.test(text.slice(start.length));

/** Joins two texts, unless one only repeats or extends the other: "I think" and "I think so" give "I think so". */
export function joinSpokenTranscript(firstText: string, secondText: string) {
  const first = firstText.trim();
  const second = secondText.trim();
  if (!first || !second) return first || second;
  const firstKey = normalizeSpokenLine(first);
  const secondKey = normalizeSpokenLine(second);
  // The key of a text that is only punctuation is empty.
  if (!firstKey) return second;
  if (!secondKey) return first;
  if (endsWithWords(firstKey, secondKey)) return first;
  if (beginsWithWords(secondKey, firstKey)) return second;
  return beginsWithWords(firstKey, secondKey) ? first : `${first} ${second}`;
}

/** Transcripts sometimes contain a text twice: "Yes. Yes." gives "Yes.". */
export function collapseRepeatedSpokenTranscript(text: string) {
  const trimmed = text.trim();
  const sentences = splitSentences(trimmed);
  if (sentences.length % 2 !== 0) return trimmed;
  const firstHalf = sentences.slice(0, sentences.length / 2).join(' ');
  const secondHalf = sentences.slice(sentences.length / 2).join(' ');
  return normalizeSpokenLine(firstHalf) === normalizeSpokenLine(secondHalf) ? firstHalf : trimmed;
}

/** Joins successive turns of a speaker, and removes empty ones and repetitions. */
export function normalizeLiveTurns(turns: readonly LiveTurn[]): MergedLiveTurn[] {
  const merged: MergedLiveTurn[] = [];
  for (const turn of turns) {
    const transcript = turn.isTyped
      ? turn.transcript.trim()
      : collapseRepeatedSpokenTranscript(turn.transcript);
    if (!transcript) continue;
    const last = merged.at(-1);
    if (last?.role !== turn.role) {
      merged.push({ ...turn, transcript, sourceTurnIds: [turn.id] });
      continue;
    }
    last.isTyped ||= turn.isTyped;
    last.transcript = last.isTyped
      ? `${last.transcript} ${transcript}`
      : collapseRepeatedSpokenTranscript(joinSpokenTranscript(last.transcript, transcript));
    last.durationMs += turn.durationMs;
    last.isActive ||= turn.isActive;
    last.interimTranscript = turn.interimTranscript || last.interimTranscript;
    last.sourceTurnIds.push(turn.id);
  }
  return merged;
}

/** Returns the last sentence of the last line. */
export function currentSpokenCaption(text: string, maxLength = 240): string | null {
  const lastLine = text.trim().split('\n').at(-1) ?? '';
  const caption = splitSentences(lastLine).at(-1)?.trim();
  // Cutting may leave the second half of an emoji at the beginning.
  return caption?.slice(-maxLength).replace(/^[\uDC00-\uDFFF]/, '') || null;
}
