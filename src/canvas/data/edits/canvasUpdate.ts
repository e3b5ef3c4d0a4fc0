import { canvasEditTexts } from '@/canvas/copy/canvasEditTexts.copy';
import { currentIosUiText, type UiText } from '@/i18n/uiText';

/** Counted from 0. `end` is the last line. */
export type LineWindow = { start: number; end: number };

/** An edit that couldn't be applied, as the next request reports it to the model. */
export type CanvasEditMiss = {
  code: 'DOC_OP_MISSED' | 'PATCH_HUNK_MISSED' | 'SEARCH_MISSED';
  /** Always null, but sent to the model. */
  anchor: null;
  preview: string;
  suggestedLineWindow: LineWindow | null;
  hunkHeader?: string;
};

/** How a reply describes its edit. "rewrite" is a whole text between markers, "full_code" one in fenced code. */
export type CanvasUpdateMode = 'doc_ops' | 'patch' | 'search_replace' | 'rewrite' | 'full_code' | 'none';

export const isWholeText = (mode: CanvasUpdateMode) => mode === 'rewrite' || mode === 'full_code';

/** How a reply contains a whole new text. */
export type NewTextSource = {
  /** Without its closing tag or fence, the text may be incomplete. */
  isClosed: boolean;
  /** Fenced code may also be a quote. */
  isInCode: boolean;
  /** Whether the reply has more new texts, such as alternatives or further parts. */
  hasOthers?: boolean;
};

export type CanvasUpdateResult = {
  /** Whether the text has changed. */
  success: boolean;
  newCode: string;
  mode: CanvasUpdateMode;
  appliedCount: number;
  noOpReason?: 'already_applied';
  changeLine: number | null;
  /** One entry for each edit that couldn't be applied. */
  failedSearches: string[];
  failedDetails?: CanvasEditMiss[];
  summary: string;
  /** The assistant's own summary of single edits, if it has written one. */
  ownSummary?: string;
  /** Only set for a whole new text. */
  source?: NewTextSource;
};

/** An edit that waits until the user accepts or rejects it. */
export type CanvasReviewSuggestion = {
  tabId: string;
  sourceMessageId?: string;
  /** The tab's text when the edit was computed. */
  baseCode?: string;
  newCode: string;
  summary: string;
  mode: CanvasUpdateMode;
  /** Whether a new text was merged with the user's later edits. */
  isMerged?: boolean;
  /** Whether a new text may lack parts of the old one, or a patch its end. */
  mayBeIncomplete?: boolean;
  appliedCount: number;
  failedCount?: number;
  /** The digest of the reply's edits. */
  edit?: string;
  /** The suggestion of an earlier reply that this one contains. */
  earlier?: CanvasReviewSuggestion;
  createdAt: string;
};

/** Returns what is left of a suggestion after its latest edits are removed, as long as these match. */
export const withoutLatest = (
  suggestion: CanvasReviewSuggestion | undefined,
  matches: (latest: CanvasReviewSuggestion) => boolean | undefined,
): CanvasReviewSuggestion | undefined =>
  suggestion && matches(suggestion) ? withoutLatest(suggestion.earlier, matches) : suggestion;

/** Returns the digests of all edits in a suggestion, with the last one first. */
export const editsOf = (suggestion?: CanvasReviewSuggestion): string[] =>
  suggestion ? [...(suggestion.edit ? [suggestion.edit] : []), ...editsOf(suggestion.earlier)] : [];

/** An edit that has changed nothing, although its reply may say otherwise. */
export type FailedEdit = {
  why: UiText<typeof canvasEditTexts>;
  tabId: string;
  /** The digest of the reply's edits. */
  edit: string;
};

export const unchangedResult = (
  code: string,
  mode: CanvasUpdateMode,
  summary: string,
): CanvasUpdateResult => ({
  success: false,
  newCode: code,
  mode,
  appliedCount: 0,
  changeLine: null,
  failedSearches: [],
  summary,
});

/** The results of all edits in one reply. */
export type Tally = Pick<
  CanvasUpdateResult,
  'newCode' | 'appliedCount' | 'failedSearches' | 'failedDetails'
> & {
  alreadyAppliedCount: number;
};

type SummaryTexts = {
  own: string;
  applied: string;
  alreadyApplied: UiText<typeof canvasEditTexts>;
  unchanged: UiText<typeof canvasEditTexts>;
};

export function editResultOf(
  code: string,
  mode: CanvasUpdateMode,
  tally: Tally,
  summaries: SummaryTexts,
): CanvasUpdateResult {
  const { alreadyAppliedCount, ...counts } = tally;
  if (counts.appliedCount > 0) {
    // Null if several edits together leave the text as it was.
    const changeLine = firstChangedLine(code, counts.newCode);
    const { own, applied } = summaries;
    const success = changeLine !== null;
    return { ...counts, mode, success, changeLine, summary: own || applied, ownSummary: own };
  }
  const wasApplied = alreadyAppliedCount > 0 && counts.failedSearches.length === 0;
  const summary = currentIosUiText(
    canvasEditTexts,
    wasApplied ? summaries.alreadyApplied : summaries.unchanged,
  );
  return {
    ...unchangedResult(code, mode, summary),
    ...counts,
    ...(wasApplied && { noOpReason: 'already_applied' }),
  };
}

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
