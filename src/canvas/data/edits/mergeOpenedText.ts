import { canvasEditTexts } from '@/canvas/copy/canvasEditTexts.copy';
import { currentIosUiText } from '@/i18n/uiText';
import { digest } from '@/services/textDigest';
import { type CanvasArtifact, type CanvasTab, isEdited } from '../workspace/canvasTabs';
import type { CanvasReviewSuggestion } from './canvasUpdate';
import { rebaseDocumentFrame } from './rebase';

type Opening = {
  /** If `code` is empty, the tab keeps its text. */
  artifact: CanvasArtifact;
  /** The new text, if it can't be merged with the user's edits. */
  suggestion?: CanvasReviewSuggestion;
};

/**
 * When a document is opened again, but the user has edited its tab or is using its page, the new text is merged with
 * theirs, or becomes a suggestion.
 */
export function mergeOpenedText(artifact: CanvasArtifact, tab?: CanvasTab, isInUse = false): Opening {
  const { code } = artifact;
  if (!tab || tab.code === code) return { artifact };
  const isUntouched = !isInUse && !isEdited(tab);
  if (isUntouched) return { artifact };
  const withoutCode = { ...artifact, code: '' };
  // The user has already edited this same text (`given` is its digest), so their version stays.
  if (!code || digest(code) === tab.given) return { artifact: withoutCode };

  const rebase = mergeWithUserEdits(artifact, tab);
  if (rebase && rebase.status !== 'conflict')
    return { artifact: { ...artifact, code: rebase.code, given: digest(code) } };
  return { artifact: withoutCode, suggestion: createSuggestion(artifact, tab, rebase !== null) };
}

/** Returns null if the document isn't markdown, or it isn't known which text the assistant started from. */
const mergeWithUserEdits = ({ type, code, documentBaseCode }: CanvasArtifact, tab: CanvasTab) =>
  type === 'markdown' && documentBaseCode !== undefined
    ? rebaseDocumentFrame(documentBaseCode, code, tab.code)
    : null;

const createSuggestion = (
  { code, messageId }: CanvasArtifact,
  tab: CanvasTab,
  isConflict: boolean,
): CanvasReviewSuggestion => ({
  tabId: tab.id,
  sourceMessageId: messageId,
  baseCode: tab.code,
  newCode: code,
  summary: isConflict
    ? currentIosUiText(
        canvasEditTexts,
        'Your manuscript has overlapping unsaved edits. Review this suggestion before applying it.',
      )
    : '',
  mode: 'rewrite',
  appliedCount: 1,
  createdAt: new Date().toISOString(),
});
