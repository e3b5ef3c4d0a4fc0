import { chatTexts } from '@/i18n/chatTexts.copy';
import { currentIosUiText } from '@/i18n/uiText';
import { changeProse } from '@/markdown/data/fencedCode';
import type { ContextId } from '@/services/ids';
import { asNumber, asOneOf, asRecord, asText, parseJson } from '@/services/parse';
import { settings } from '@/services/settings';
import { siteName } from '@/services/urls';
import { findJsonValueEnd, findMarkers, type Marker, stripMarkers } from '@/turns/data/marks/markerScanner';

export type CitationRecord = {
  id: string;
  /** The number by which the reply's text refers to the source. */
  index: number;
  title: string;
  /** Empty if there is no link. */
  url: string;
  snippet?: string;
  /** The website, or for a document or meeting the kind of source, such as "Your Documents". */
  domain: string;
  isDocument?: true;
  /** For a document: the context that contains it. */
  projectId?: ContextId;
  documentId?: string;
  chunkId?: string;
  chunkIndex?: number;
  isMeeting?: true;
  speakerName?: string | null;
  meetingId?: string;
};

/** How poor the search in the user's documents ("RAG") was. "metadata_only": it found only names and dates. */
export type RagQuality = 'weak' | 'metadata_only';

/** Markers with lists of sources, such as `[CITATIONS:[{"title":"Tides","url":"https://a.example"}]]`. */
const SOURCE_MARKERS = ['CITATIONS', 'RAG_CITATIONS', 'MEETING_CITATIONS'] as const;
const OTHER_MARKERS = [
  'SEARCH_QUERIES',
  'MEETING_SEARCH',
  'MEETING_SEARCH_QUERIES',
  'CONTEXT_SUMMARY',
  'CONTEXT_DEBUG',
];

export type FoundSource = { kind: 'source'; marker: (typeof SOURCE_MARKERS)[number]; value: unknown };
export type FoundQuality = { kind: 'ragQuality'; quality: RagQuality };

export function parseCitations(text: string) {
  const sources: FoundSource[] = [];
  const qualities: RagQuality[] = [];
  const cleanContent = extractSources(text, (found) => {
    if (found.kind === 'source') sources.push(found);
    else qualities.push(found.quality);
  });
  return {
    cleanContent: cleanContent.trim(),
    citations: numberSources(sources),
    contextSummary: readContextSummary(text),
    ragQuality: qualities[0] ?? null,
  };
}

/** The service's summary of the beginning of a long conversation. */
export type ContextSummary = { summary: string; summarizedAt: string; originalSystemPrompt?: string };

function readContextSummary(text: string): ContextSummary | null {
  const last = findMarkers(text, ['CONTEXT_SUMMARY'])
    .map(({ payload }) => asRecord(parseJson(payload)))
    .findLast(({ summary }) => asText(summary));
  if (!last) return null;
  return {
    summary: String(last.summary),
    summarizedAt: asText(last.summarizedAt) ?? new Date().toISOString(),
    originalSystemPrompt: firstText(last.originalSystemPrompt),
  };
}

export function extractSources(text: string, onFound: (found: FoundSource | FoundQuality) => void): string {
  if (!text.includes('[')) return text;
  for (const found of findMarkers(text, SOURCE_MARKERS)) {
    const marker = asOneOf(SOURCE_MARKERS, found.name);
    if (marker) for (const value of readPayload(found)) onFound({ kind: 'source', marker, value });
  }
  for (const [, quality] of text.matchAll(/\[RAG_QUALITY:(\w+)\]/g)) {
    if (quality === 'weak' || quality === 'metadata_only') onFound({ kind: 'ragQuality', quality });
  }
  return removeCitationMarkers(text);
}

/** Removes the markers about sources, and about what the service gave to the model. */
export function removeCitationMarkers(text: string): string {
  if (!text.includes('[')) return text;
  const rest = stripMarkers(text, [...SOURCE_MARKERS, ...OTHER_MARKERS])
    .replace(/\[RAG_QUALITY:[a-z_]+\]/g, '')
    // Removes a meeting's transcript. From its other parts, such as the topics, only the tags are removed.
    .replace(/\[MEETING_TRANSCRIPT\][\s\S]*?(?:\[\/MEETING_TRANSCRIPT\]|$)/g, '')
    .replace(/\[\/?MEETING_(?:ACTION_ITEMS|DECISIONS|SUMMARY_REST|TOPICS)\]\n?/g, '');
  return changeProse(rest, (prose) => prose.replace(/\[SEARCH_AUTO_ENABLED:\w+\]/g, ''));
}

/** Returns the list in a marker, which is either "[…]" or "{"citations":[…]}". */
export function readPayload({ name, payload }: Marker): unknown[] {
  if (findJsonValueEnd(payload, 0) === null) return [];
  try {
    const value: unknown = JSON.parse(payload);
    const list = Array.isArray(value) ? value : asRecord(value).citations;
    return Array.isArray(list) ? list : [];
  } catch (error) {
    console.warn(`Failed to parse ${name} marker:`, error);
    return [];
  }
}

/** Numbers the sources in the order of `SOURCE_MARKERS`. A source that occurs twice gets two numbers. */
export function numberSources(found: FoundSource[]): CitationRecord[] {
  const sources = SOURCE_MARKERS.flatMap((marker) =>
    found
      .filter((source) => source.marker === marker)
      .map(({ value }, position) => sourceReaders[marker](value, position)),
  );
  return sources.map((source, position) => ({ ...source, index: position + 1 }));
}

type Source = Omit<CitationRecord, 'index'>;

function readPage(value: unknown, position: number): Source {
  const page = asRecord(value);
  const url = firstText(page.url, page.link) ?? '';
  return {
    id: firstText(page.id) ?? `cite-${position + 1}`,
    title: firstText(page.title, page.name) ?? currentIosUiText(chatTexts, 'Source'),
    url,
    snippet: firstText(page.snippet, page.content, page.description),
    domain: extractDomain(url),
  };
}

function readDocument(value: unknown, position: number): Source {
  const document = asRecord(value);
  const url = firstText(document.url, document.link) ?? '';
  // The marker for documents may also contain web pages, which have no document's name.
  const isDocument = firstText(document.documentName) !== undefined;
  return {
    id: firstText(document.id) ?? `rag-cite-${position + 1}`,
    title:
      firstText(document.title, document.name, document.documentName) ??
      currentIosUiText(chatTexts, 'Document'),
    url,
    snippet: firstText(document.snippet, document.chunkPreview, document.chunk, document.text),
    domain: isDocument ? currentIosUiText(chatTexts, 'Your Documents') : extractDomain(url),
    isDocument: isDocument || undefined,
    projectId: firstText(document.projectId),
    documentId: firstText(document.documentId),
    chunkId: firstText(document.chunkId),
    chunkIndex: asNumber(document.chunkIndex) ?? undefined,
  };
}

function readMeeting(value: unknown, position: number): Source {
  const meeting = asRecord(value);
  return {
    id: firstText(meeting.id) ?? `[${position + 1}]`,
    title: firstText(meeting.meetingTitle) ?? currentIosUiText(chatTexts, 'Meeting'),
    url: '',
    snippet: firstText(meeting.content)?.slice(0, 200) ?? '',
    domain: 'Meeting Transcript',
    isMeeting: true,
    speakerName: firstText(meeting.speakerName) ?? null,
    meetingId: firstText(meeting.meetingId),
  };
}

const sourceReaders = { CITATIONS: readPage, RAG_CITATIONS: readDocument, MEETING_CITATIONS: readMeeting };

const firstText = (...values: unknown[]) =>
  values.find((value): value is string => typeof value === 'string' && value !== '');

/** Returns the host of a URL without "www.", or the text itself if it isn't a URL. */
export const extractDomain = (url: string) => siteName(url) ?? url;

/** Returns the text under the source's title. For a meeting, that is the speaker. */
export const sourceOrigin = ({ isMeeting, speakerName, domain }: CitationRecord) =>
  isMeeting ? (speakerName ?? '') : domain;

export const getFaviconUrl = (domain: string) =>
  // `encodeURIComponent` throws an error for half an emoji.
  `${settings.faviconHost}/s2/favicons?domain=${encodeURIComponent(domain.replace(/[\ud800-\udfff]/g, ''))}&sz=32`;
