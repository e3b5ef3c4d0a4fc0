import { type MathExpression, preprocessMath } from '@/markdown/data/math/math';
import { mergeMarkdownFences } from '@/markdown/data/mergeMarkdownFences';
import { mayContainPlan, stripPlanMarkersForDisplay } from '@/plans/data/planMarkers';
import { findMarkers, stripMarkers } from '@/turns/data/marks/markerScanner';
import {
  type CitationRecord,
  extractSources,
  type FoundQuality,
  type FoundSource,
  numberSources,
  type RagQuality,
  readPayload,
} from '../citations';
import { extractMedia, type FoundMedia, listMedia, type MessageMedia } from '../media';
import { extractReasoning, type FoundReasoning, joinReasoning } from '../reasoning';
import { withFencesOnOwnLines } from './fencesOnOwnLines';
import { withoutIncompleteMarker } from './incompleteMarker';
import { extractInternalText } from './internalText';
import { addMissingFences } from './unfencedCode';
import { withoutServiceMarkers } from './withoutServiceMarkers';

/**
 * A reply as it is shown: "[SEARCH_QUERIES:["tides"]]High at **six**." has the text "High at **six**." and the query
 * "tides".
 */
export type MessageReading = {
  text: string;
  queries: string[];
  citations: CitationRecord[];
  ragQuality: RagQuality | null;
  /** The formulas, by the ids in their placeholders: "k3f9" for "%%MATH_k3f9%%". */
  expressions: Map<string, MathExpression>;
  media: MessageMedia;
  reasoning: string;
  hasPlan: boolean;
};

/** Something that a stage has found in the text. */
export type Found =
  | { kind: 'plan' }
  | { kind: 'query'; query: string }
  | FoundSource
  | FoundQuality
  | { kind: 'math'; expression: MathExpression }
  | FoundMedia
  | FoundReasoning;

type OnFound = (found: Found) => void;

/** Each stage removes its kind of markers from the text, or corrects the code fences. */
const stages: ((text: string, onFound: OnFound, isStreaming: boolean) => string)[] = [
  withFencesOnOwnLines,
  extractPlans,
  extractSearchQueries,
  extractSources,
  // Thoughts may contain code and formulas, so they are removed before these are read.
  extractReasoning,
  extractThoughtTags,
  // Repeated, because other markers may now be at the beginning of a line.
  withFencesOnOwnLines,
  addMissingFences,
  mergeMarkdownFences,
  extractMath,
  extractMedia,
  withoutServiceMarkers,
];

/** A part of the content that can be read alone (see `continueReading`), or all of it. */
export type Section = { text: string; found: Found[] };

export function readSection(content: string, isStreaming: boolean): Section {
  const found: Found[] = [];
  const onFound: OnFound = (thing) => found.push(thing);
  const text = stages.reduce((rest, extract) => extract(rest, onFound, isStreaming), content);
  return { text, found };
}

function extractPlans(text: string, onFound: OnFound) {
  if (mayContainPlan(text)) onFound({ kind: 'plan' });
  return stripPlanMarkersForDisplay(text);
}

function extractSearchQueries(text: string, onFound: OnFound) {
  const searches = findMarkers(text, ['SEARCH_QUERIES']);
  for (const query of searches.flatMap(readPayload)) {
    if (typeof query === 'string' && query.trim()) onFound({ kind: 'query', query });
  }
  return searches.length > 0 ? stripMarkers(text, ['SEARCH_QUERIES']) : text;
}

function extractThoughtTags(text: string, onFound: OnFound, isStreaming: boolean) {
  return extractInternalText(
    text,
    (thought) => onFound({ kind: 'reasoning', form: 'THINK', thought }),
    isStreaming,
  );
}

function extractMath(text: string, onFound: OnFound, isStreaming: boolean) {
  const { processedContent, expressions } = preprocessMath(text, isStreaming);
  for (const expression of expressions) onFound({ kind: 'math', expression });
  return processedContent;
}

export function summarize(found: Found[]): Omit<MessageReading, 'text'> {
  const ofKind = <Kind extends Found['kind']>(kind: Kind) =>
    found.filter((thing): thing is Extract<Found, { kind: Kind }> => thing.kind === kind);
  return {
    queries: ofKind('query').map(({ query }) => query),
    citations: numberSources(ofKind('source')),
    ragQuality: ofKind('ragQuality')[0]?.quality ?? null,
    expressions: new Map(ofKind('math').map(({ expression }) => [expression.id, expression])),
    media: listMedia([...ofKind('media'), ...ofKind('youtube'), ...ofKind('image')]),
    reasoning: joinReasoning(ofKind('reasoning')),
    hasPlan: ofKind('plan').length > 0,
  };
}

export function readMessageContent(content: string, isStreaming = false): MessageReading {
  const { text, found } = readSection(isStreaming ? withoutIncompleteMarker(content) : content, isStreaming);
  return { ...summarize(found), text };
}
