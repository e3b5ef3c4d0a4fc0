import { replaceEqualDeep } from '@tanstack/react-query';
import { fastStartsWith } from '@/markdown/data/fastStartsWith';
import { withoutIncompleteMarker } from './incompleteMarker';
import { findInternalText } from './internalText';
import { type Found, type MessageReading, readSection, type Section, summarize } from './readMessageContent';
import { settledLength } from './settledLength';

/*
 * Reads a reply while it grows. Reading all of it again with every word would take quadratic time. So the text is cut
 * at a blank line that no marker, fence or formula spans, and only the rest after it is read again. If the content is
 *
 *   "[STATUS:x]One\n\nTwo\n\nThr"
 *
 * then `settled.content` is "[STATUS:x]One\n\nTwo\n\n", `settled.text` is "One\n\nTwo", and `rest.text` is "Thr". When
 * "ee" arrives, only "Three" is read.
 */
export type ContentReading = {
  content: string;
  isStreaming: boolean;
  result: MessageReading;
  settled: SettledPart;
  rest: Section;
  /**
   * The rest is only cut again when it is longer than this. After each try, it is twice as long as the rest, but at
   * least `REST_LIMIT`.
   */
  restLimit: number;
};

type SettledPart = Section & {
  content: string;
  /**
   * The index of `text` in `content`, which is 10 in the example. Null if `content` doesn't contain `text`, for example
   * because a marker was removed from its middle.
   */
  textStart: number | null;
};

const REST_LIMIT = 3000;

const NOTHING_SETTLED: SettledPart = { content: '', text: '', found: [], textStart: null };

/** Returns the same result as `readMessageContent`, and reuses the objects that haven't changed. */
export function continueReading(
  content: string,
  isStreaming: boolean,
  previous?: ContentReading,
): ContentReading {
  const { settled, restLimit } = extendSettledPart(content, isStreaming, previous);
  const unsettledText = content.slice(settled.content.length);
  const rest = replaceEqualDeep(
    previous?.rest,
    readSection(isStreaming ? withoutIncompleteMarker(unsettledText) : unsettledText, isStreaming),
  );
  // `found` lists what the markers contain, such as plans and sources.
  const hasNothingNew = settled === previous?.settled && rest.found === previous.rest.found;
  const summary = hasNothingNew
    ? previous.result
    : replaceEqualDeep(previous?.result, summarize([...settled.found, ...rest.found]));
  const result = { ...summary, text: joinSettledAndRest(content, settled, rest) };
  return { content, isStreaming, result, settled, rest, restLimit };
}

function extendSettledPart(content: string, isStreaming: boolean, previous?: ContentReading) {
  const before = previous?.settled ?? NOTHING_SETTLED;
  const isStillValid =
    fastStartsWith(content, before.content) && !endsThoughts(content.slice(before.content.length));
  const settled = isStillValid ? before : NOTHING_SETTLED;
  const restLimit = (isStillValid && previous?.restLimit) || REST_LIMIT;
  const unsettledText = content.slice(settled.content.length);
  if (!isStreaming || unsettledText.length <= restLimit) return { settled, restLimit };

  const length = settledLength(unsettledText);
  const restLength = unsettledText.length - length;
  if (length === 0) return { settled, restLimit: 2 * restLength };
  const section = readSection(unsettledText.slice(0, length), false);
  const found = [...settled.found, ...section.found];
  const next = makeSettledPart(
    content.slice(0, content.length - restLength),
    joinTexts(settled, section),
    found,
  );
  return { settled: next, restLimit: Math.max(REST_LIMIT, 2 * restLength) };
}

const BLANK_LINE = '\n\n';

/** A closing tag without an opening one means that all text before it was thoughts, even the settled part. */
const endsThoughts = (unsettledText: string) => findInternalText(unsettledText)[0]?.lacksOpeningTag === true;

function makeSettledPart(content: string, text: string, found: Found[]): SettledPart {
  const start = content.length - BLANK_LINE.length - text.length;
  // Without markers in its middle, `text` is also a slice of `content`.
  const isInContent = text !== '' && start >= 0 && content.slice(start) === text + BLANK_LINE;
  return { content, text, found, textStart: isInContent ? start : null };
}

const joinTexts = (before: Section, after: Section) =>
  before.text && after.text ? before.text + BLANK_LINE + after.text : before.text || after.text;

/**
 * Returns a slice of `content` if possible (`content.slice(10)` in the example), as joining both parts would copy a
 * long text with each update.
 */
function joinSettledAndRest(content: string, settled: SettledPart, rest: Section) {
  const { textStart } = settled;
  const restStart = settled.content.length;
  const end = restStart + rest.text.length;
  const isInContent = textStart !== null && rest.text !== '' && content.slice(restStart, end) === rest.text;
  return isInContent ? content.slice(textStart, end) : joinTexts(settled, rest);
}
