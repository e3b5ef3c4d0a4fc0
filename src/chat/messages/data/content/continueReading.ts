import { replaceEqualDeep } from '@tanstack/react-query';
import { beginsWith } from '@/markdown/data/beginsWith';
import { withoutIncompleteMarker } from './halfMarker';
import { type Found, type MessageReading, readSection, type Section, summarize } from './readMessageContent';
import { settledLength } from './settledLength';
import { findWorkings } from './workings';

/*
 * Reads a reply while it grows. Reading all of it again with every word would take quadratic time. So the text is cut at
 * a blank line that no marker, fence or formula spans: the part before it is settled, and only the rest is read again.
 * For example, if the content is
 *
 *   "[STATUS:x]One\n\nTwo\n\nThr"
 *
 * then `settled.content` is "[STATUS:x]One\n\nTwo\n\n", `settled.text` is "One\n\nTwo", and `rest.text` is "Thr". When
 * "ee" arrives, only "Three" is read, and the result is "One\n\nTwo\n\nThree".
 */
export type ContentReading = {
  content: string;
  isStreaming: boolean;
  result: MessageReading;
  settled: SettledPart;
  rest: Section;
  /**
   * If the rest is longer than this, it is searched for a place to cut it. The limit doubles as long as none is found.
   */
  restLimit: number;
};

type SettledPart = Section & {
  content: string;
  /** The index of `text` in `content`, which is 10 in the example. Null if a marker was removed from its middle. */
  textStart: number | null;
};

const REST_LIMIT = 3000;

const nothing: SettledPart = { content: '', text: '', found: [], textStart: null };

/** Returns the same result as `readMessageContent`, but keeps the objects of everything that hasn't changed. */
export function continueReading(
  content: string,
  isStreaming: boolean,
  previous?: ContentReading,
): ContentReading {
  const { settled, restLimit } = settle(content, isStreaming, previous);
  const open = content.slice(settled.content.length);
  const rest = replaceEqualDeep(
    previous?.rest,
    readSection(isStreaming ? withoutIncompleteMarker(open) : open, isStreaming),
  );
  const isNothingFound = settled === previous?.settled && rest.found === previous.rest.found;
  const notes = isNothingFound
    ? previous.result
    : replaceEqualDeep(previous?.result, summarize([...settled.found, ...rest.found]));
  const result = { ...notes, text: joinWithin(content, settled, rest) };
  return { content, isStreaming, result, settled, rest, restLimit };
}

function settle(content: string, isStreaming: boolean, previous?: ContentReading) {
  const known = previous?.settled ?? nothing;
  const isKnown = beginsWith(content, known.content) && !endsThoughts(content.slice(known.content.length));
  const settled = isKnown ? known : nothing;
  const restLimit = (isKnown && previous?.restLimit) || REST_LIMIT;
  const open = content.slice(settled.content.length);
  if (!isStreaming || open.length <= restLimit) return { settled, restLimit };

  const length = settledLength(open);
  const unsettled = open.length - length;
  if (length === 0) return { settled, restLimit: 2 * unsettled };
  const section = readSection(open.slice(0, length), false);
  const found = [...settled.found, ...section.found];
  const next = settledPart(content.slice(0, content.length - unsettled), joinTexts(settled, section), found);
  return { settled: next, restLimit: Math.max(REST_LIMIT, 2 * unsettled) };
}

const BLANK_LINE = '\n\n';

/** A closing tag without an opening one means that all text before it was the model's thoughts. */
const endsThoughts = (open: string) => findWorkings(open)[0]?.lacksOpeningTag === true;

function settledPart(content: string, text: string, found: Found[]): SettledPart {
  const start = content.length - BLANK_LINE.length - text.length;
  const isPart = text !== '' && start >= 0 && content.slice(start) === text + BLANK_LINE;
  return { content, text, found, textStart: isPart ? start : null };
}

const joinTexts = (before: Section, after: Section) =>
  before.text && after.text ? before.text + BLANK_LINE + after.text : before.text || after.text;

/**
 * Returns the whole text so far, which is `content.slice(10)` in the example. A slice shares its characters with the
 * content, while a joined string has to be copied. For a long text, that would cost more than everything else here.
 */
function joinWithin(content: string, settled: SettledPart, rest: Section) {
  const { textStart } = settled;
  const restStart = settled.content.length;
  const end = restStart + rest.text.length;
  const isPart = textStart !== null && rest.text !== '' && content.slice(restStart, end) === rest.text;
  return isPart ? content.slice(textStart, end) : joinTexts(settled, rest);
}
