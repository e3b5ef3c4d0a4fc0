import { normalizeForSearch } from '@/services/normalizeForSearch';
import type { TranscriptSegment, TranscriptSpeaker } from './transcript';

/** Successive lines (segments) of one speaker, which are shown as one row. */
export type TranscriptTurn = {
  id: string;
  speakerKey: string;
  startTime: number | null;
  /** False if the turn before it is by the same speaker. */
  showSpeaker: boolean;
  lines: TranscriptSegment[];
};

export const SPEAKER_COLORS = [
  '#6366f1',
  '#ec4899',
  '#22c55e',
  '#f97316',
  '#3b82f6',
  '#8b5cf6',
  '#14b8a6',
  '#ef4444',
];

/**
 * The colour is the same on every device, so the hash must not change. With `sum | 0`, long keys would get other
 * colours.
 */
export function getSpeakerColor(speakerKey: string) {
  const hash = speakerKey.split('').reduce((sum, unit) => unit.charCodeAt(0) + (sum << 5) - sum, 0);
  return SPEAKER_COLORS[Math.abs(hash) % SPEAKER_COLORS.length] as string;
}

/** In a transcript without timings, the start times are 0 or null. */
const isRealTime = (time: number | null) => time !== null && time > 0;

export const hasRealTimings = (startTimes: (number | null)[]) => startTimes.some(isRealTime);

export const displayStartTime = (startTime: number | null, hasTimings: boolean) =>
  hasTimings ? startTime : null;

export function buildSpeakerIndex(segments: TranscriptSegment[]) {
  const speakers = new Map<string, TranscriptSpeaker>();
  for (const { speaker_key, speaker_name: raw_speaker_name, speaker_display_name } of segments) {
    const known = speakers.get(speaker_key);
    const display_name = speaker_display_name ?? raw_speaker_name;
    if (known) known.segment_count++;
    else speakers.set(speaker_key, { speaker_key, raw_speaker_name, display_name, segment_count: 1 });
  }
  return speakers;
}

/** After a longer pause, the speaker's next line begins a new turn. */
const MAX_GAP_SECONDS = 45;

function isSameTurn(previous: TranscriptSegment, { speaker_key, start_time }: TranscriptSegment) {
  if (previous.speaker_key !== speaker_key) return false;
  if (previous.start_time === null || start_time === null) return true;
  return start_time - (previous.end_time ?? previous.start_time) <= MAX_GAP_SECONDS;
}

/** Cached, since each keystroke of a search reads every line. */
const searchedTexts = new WeakMap<TranscriptSegment[], string[]>();

function searchTexts(segments: TranscriptSegment[]) {
  const texts = searchedTexts.get(segments) ?? segments.map(({ content }) => normalizeForSearch(content));
  searchedTexts.set(segments, texts);
  return texts;
}

/**
 * Groups the lines that match the search and the speaker. Other lines end a turn. The line with the index `cited` begins
 * a turn, and so has its own time and place in the list, even in the middle of a speech.
 */
export function buildTurns(
  segments: TranscriptSegment[],
  search = '',
  speakerKey: string | null = null,
  cited?: number,
) {
  const query = normalizeForSearch(search.trim());
  const texts = query ? searchTexts(segments) : null;
  const hasTimings = segments.some(({ start_time }) => isRealTime(start_time));
  const turns: TranscriptTurn[] = [];
  let previous: TranscriptSegment | null = null;

  segments.forEach((segment, position) => {
    const matches =
      (speakerKey === null || segment.speaker_key === speakerKey) &&
      (!texts || texts[position]?.includes(query));
    const last = turns[turns.length - 1];
    const continuesTurn = previous && isSameTurn(previous, segment) && segment.segment_index !== cited;
    if (matches && last && continuesTurn) last.lines.push(segment);
    else if (matches) {
      turns.push({
        id: segment.id,
        speakerKey: segment.speaker_key,
        startTime: displayStartTime(segment.start_time, hasTimings),
        showSpeaker: last?.speakerKey !== segment.speaker_key,
        lines: [segment],
      });
    }
    previous = matches ? segment : null;
  });
  return turns;
}

/** A line to which the transcript opens. The summary knows its index, and a chat's reply only its text. */
export type CitedLine = { segmentIndex: number } | { quote: string };

const normalize = (text: string) => text.toLowerCase().replace(/\s+/g, ' ').trim();

/** The end of a quote may be cut off, so a line in it is recognised by this many characters. */
const RECOGNISED_BY = 40;

/** If the quote spans several lines, returns the longest of them. */
function findQuotedSegment(segments: TranscriptSegment[], quote: string) {
  const normalizedQuote = normalize(quote);
  if (!normalizedQuote) return undefined;
  const lines = segments.map(({ segment_index, content }) => ({ segment_index, text: normalize(content) }));
  const [longestLineInQuote] = lines
    .filter(({ text }) => text && normalizedQuote.includes(text.slice(0, RECOGNISED_BY)))
    .sort((a, b) => b.text.length - a.text.length);
  return (lines.find(({ text }) => text.includes(normalizedQuote)) ?? longestLineInQuote)?.segment_index;
}

/** Returns the line's `segment_index`. */
export const findCitedSegment = (segments: TranscriptSegment[], cited: CitedLine) =>
  'segmentIndex' in cited ? cited.segmentIndex : findQuotedSegment(segments, cited.quote);
