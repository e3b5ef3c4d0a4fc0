/** One stretch of speech, or one typed text. */
export type LiveTurn = {
  id: string;
  role: 'user' | 'model';
  /** Nothing in it is a slip of the transcription. */
  isTyped?: boolean;
  transcript: string;
  interimTranscript: string;
  isActive: boolean;
  /** When it began, in epoch milliseconds. */
  timestamp: number;
  durationMs: number;
};

/** All that one speaker said in a row. Its id and time are those of the first turn in it. */
export type MergedLiveTurn = LiveTurn & { sourceTurnIds: string[] };

const splitSentences = (text: string) => text.split(/(?<=[.!?…।])\s+/);

/** What two lines are compared by: "Hello  there." gives "hello there". */
export const normalizeSpokenLine = (text: string) =>
  text
    .trim()
    .replace(/\s+/g, ' ')
    .replace(/[.!?…।。！？]+$/, '')
    .toLowerCase();

const ENDS_IN_WORD = /[\p{L}\p{M}\p{N}]$/u;
const BEGINS_IN_WORD = /^[\p{L}\p{M}\p{N}]/u;

/** Whole words only: "piano" doesn't end with "no". */
const endsWithWords = (text: string, end: string) =>
  text.endsWith(end) && !ENDS_IN_WORD.test(text.slice(0, text.length - end.length));
const beginsWithWords = (text: string, start: string) =>
  text.startsWith(start) && !BEGINS_IN_WORD.test(text.slice(start.length));

/** Both texts as one, without repeating what they share. */
export function joinSpokenTranscript(firstText: string, secondText: string) {
  const first = firstText.trim();
  const second = secondText.trim();
  if (!first || !second) return first || second;
  const firstKey = normalizeSpokenLine(first);
  const secondKey = normalizeSpokenLine(second);
  if (!firstKey) return second;
  if (!secondKey) return first;
  if (endsWithWords(firstKey, secondKey)) return first;
  if (beginsWithWords(secondKey, firstKey)) return second;
  return beginsWithWords(firstKey, secondKey) ? first : `${first} ${second}`;
}

/** Transcription sometimes delivers a text twice: "Yes. Yes." gives "Yes.". */
export function collapseRepeatedSpokenTranscript(text: string) {
  const trimmed = text.trim();
  const sentences = splitSentences(trimmed);
  if (sentences.length % 2 !== 0) return trimmed;
  const firstHalf = sentences.slice(0, sentences.length / 2).join(' ');
  const secondHalf = sentences.slice(sentences.length / 2).join(' ');
  return normalizeSpokenLine(firstHalf) === normalizeSpokenLine(secondHalf) ? firstHalf : trimmed;
}

/**
 * The turns as they are shown and saved: one for each run of a speaker, and none without words. What a transcription
 * repeats is said once, what somebody types stays.
 */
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

/** The last line or sentence, for a caption of one line. */
export function currentSpokenCaption(text: string, maxLength = 240): string | null {
  const lastLine = text.trim().split('\n').at(-1) ?? '';
  const caption = splitSentences(lastLine).at(-1)?.trim();
  // A cut may leave the second half of an emoji in front.
  return caption?.slice(-maxLength).replace(/^[\uDC00-\uDFFF]/, '') || null;
}
