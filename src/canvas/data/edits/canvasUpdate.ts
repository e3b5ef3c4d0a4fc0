import { canvasEditTexts } from '@/canvas/copy/canvasEditTexts.copy';
import { currentIosUiText, type UiText } from '@/i18n/uiText';

/** Lines of a document, counted from 0, both included. */
export type LineWindow = { start: number; end: number };

/** An edit that found no place. It goes back to the model as JSON, with the next request. */
export type CanvasEditMiss = {
  code: 'DOC_OP_MISSED' | 'PATCH_HUNK_MISSED' | 'SEARCH_MISSED';
  anchor: null;
  preview: string;
  suggestedLineWindow: LineWindow | null;
  hunkHeader?: string;
};

export type CanvasUpdateMode = 'doc_ops' | 'patch' | 'search_replace' | 'rewrite' | 'full_code' | 'none';

/** The edit brings the document anew, and so replaces all of it. */
export const isWholeText = (mode: CanvasUpdateMode) => mode === 'rewrite' || mode === 'full_code';

/** How a reply brings a whole new text. */
export type NewTextSource = {
  /** It has its end. Without one, it may have broken off. */
  isClosed: boolean;
  /** It stands in fenced code, as texts of others do. */
  isInCode: boolean;
  /** The reply brings others: a choice of texts, or one text in parts. */
  hasOthers?: boolean;
};

export type CanvasUpdateResult = {
  /** Something was applied, and the text differs. */
  success: boolean;
  newCode: string;
  mode: CanvasUpdateMode;
  appliedCount: number;
  noOpReason?: 'already_applied';
  changeLine: number | null;
  /** One entry for each edit that missed. */
  failedSearches: string[];
  failedDetails?: CanvasEditMiss[];
  summary: string;
  /** Of a whole new text. */
  source?: NewTextSource;
};

/** An edit that waits for the user's yes or no. */
export type CanvasReviewSuggestion = {
  tabId: string;
  sourceMessageId?: string;
  /** The tab's text when the edit was computed. */
  baseCode?: string;
  newCode: string;
  summary: string;
  mode: CanvasUpdateMode;
  /** A new text that was brought together with what the user has written since the model looked. */
  isMerged?: boolean;
  /** A new text that may leave out something of the old one. */
  mayLack?: boolean;
  /** A new text that waits because its turn brought texts by others. */
  hasOthersTexts?: boolean;
  appliedCount: number;
  failedCount?: number;
  /** The digest of the reply's edits, by which they are known again. */
  edit?: string;
  createdAt: string;
};

/** An edit that has changed nothing, whatever its reply says. */
export type UnmadeEdit = {
  why: UiText<typeof canvasEditTexts>;
  tabId: string;
  /** The digest of the reply's edits. */
  edit: string;
};

export const unchanged = (code: string, mode: CanvasUpdateMode, summary: string): CanvasUpdateResult => ({
  success: false,
  newCode: code,
  mode,
  appliedCount: 0,
  changeLine: null,
  failedSearches: [],
  summary,
});

/** What the edits of one reply came to. */
export type Tally = Pick<
  CanvasUpdateResult,
  'newCode' | 'appliedCount' | 'failedSearches' | 'failedDetails'
> & {
  presentCount: number;
};

type Summaries = {
  applied: string;
  present: UiText<typeof canvasEditTexts>;
  unchanged: UiText<typeof canvasEditTexts>;
};

export function resultOf(
  code: string,
  mode: CanvasUpdateMode,
  tally: Tally,
  summaries: Summaries,
): CanvasUpdateResult {
  const { presentCount, ...counts } = tally;
  if (counts.appliedCount > 0) {
    const changeLine = firstChangedLine(code, counts.newCode);
    return { ...counts, mode, success: changeLine !== null, changeLine, summary: summaries.applied };
  }
  const isPresent = presentCount > 0 && counts.failedSearches.length === 0;
  const summary = currentIosUiText(canvasEditTexts, isPresent ? summaries.present : summaries.unchanged);
  return {
    ...unchanged(code, mode, summary),
    ...counts,
    ...(isPresent && { noOpReason: 'already_applied' }),
  };
}

/** "Applied 2 changes." or "Applied 2 changes — 1 could not be matched." */
export const withMisses = (applied: string, { failedSearches }: Tally) =>
  failedSearches.length > 0 ? `${applied} — ${failedSearches.length} could not be matched.` : `${applied}.`;

export function firstChangedLine(before: string, after: string): number | null {
  if (before === after) return null;
  for (let line = 0, start = 0; ; line++) {
    const [old, next] = [lineAt(before, start), lineAt(after, start)];
    if (old !== next) return line;
    start += (old?.length ?? 0) + 1;
  }
}

function lineAt(text: string, start: number) {
  if (start > text.length) return null;
  const end = text.indexOf('\n', start);
  return text.slice(start, end < 0 ? undefined : end);
}
