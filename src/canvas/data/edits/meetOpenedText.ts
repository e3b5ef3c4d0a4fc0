import { digest } from '@/services/textDigest';
import { type CanvasArtifact, type CanvasTab, isEdited } from '../workspace/canvasTabs';
import type { CanvasReviewSuggestion } from './canvasUpdate';
import { rebaseDocumentFrame } from './rebase';

type Opening = {
  /** What to open. Without a text it shows its tab with the text that is there. */
  artifact: CanvasArtifact;
  /** The new text, where it can't be brought together with the user's words. */
  suggestion?: CanvasReviewSuggestion;
};

/**
 * How a text that is opened goes together with the tab that its document has already. If the tab's page is in use, the
 * text waits as it does for the user's words.
 */
export function meetOpenedText(artifact: CanvasArtifact, tab?: CanvasTab, isInUse = false): Opening {
  const { code } = artifact;
  if (!tab || !(isInUse || isEdited(tab)) || tab.code === code) return { artifact };
  const asItStands = { ...artifact, code: '' };
  // Opened again: it is the text that the user has edited since.
  if (!code || digest(code) === tab.given) return { artifact: asItStands };

  const rebase = rebaseDelivered(artifact, tab);
  if (rebase && rebase.status !== 'conflict')
    return { artifact: { ...artifact, code: rebase.code, given: digest(code) } };
  return { artifact: asItStands, suggestion: suggestInstead(artifact, tab, rebase !== null) };
}

/** Null where nobody knows from which text the new one was made. */
const rebaseDelivered = ({ type, code, documentBaseCode }: CanvasArtifact, tab: CanvasTab) =>
  type === 'markdown' && documentBaseCode !== undefined
    ? rebaseDocumentFrame(documentBaseCode, code, tab.code)
    : null;

const suggestInstead = (
  { code, messageId }: CanvasArtifact,
  tab: CanvasTab,
  isConflict: boolean,
): CanvasReviewSuggestion => ({
  tabId: tab.id,
  sourceMessageId: messageId,
  baseCode: tab.code,
  newCode: code,
  summary: isConflict
    ? 'Your manuscript has overlapping unsaved edits. Review this suggestion before applying it.'
    : '',
  mode: 'rewrite',
  appliedCount: 1,
  createdAt: new Date().toISOString(),
});
