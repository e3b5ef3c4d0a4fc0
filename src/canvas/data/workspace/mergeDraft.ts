import { askWhichToKeep } from './askWhichToKeep';
import { type CanvasServerDraft, fetchServerDraft } from './canvasDrafts';
import {
  allTabs,
  compareWorkspaces,
  findLostDocuments,
  findLostEdits,
  fingerprintsOf,
  mergeWorkspaces,
} from './compareWorkspaces';
import type { DraftSession } from './draftSession';
import { withPictureUrls } from './newPictures';

export function mergeDraft(session: DraftSession, draft: CanvasServerDraft) {
  const { canvas, state, versions, deviceDraft } = session;
  const { known, saved } = state;
  // An uploaded picture's URL replaces its temporary name in the text. That is no edit, so the texts with URLs count as
  // known, too.
  const fingerprintsWithUrls = saved.workspace ? fingerprintsOf(withPictureUrls(saved.workspace)) : [];
  const { ours, editedHere, isOnlyChangedHere, hasConflict } = compareWorkspaces(
    draft.workspace,
    canvas.workspace(),
    {
      ...known,
      held: [...known.held, ...fingerprintsWithUrls],
    },
  );
  if (hasConflict) {
    session.dispatch({ type: 'CONFLICT', draft });
    deviceDraft.storeOrDelete();
    canvas.setStatus('conflict');
    canvas.onConflict?.();
    return;
  }
  // If nothing has changed here, this device has nothing to save. Its tabs would undo what the user has done on another
  // device, such as closing one.
  const isUnchanged = isOnlyChangedHere && session.isSaved();
  session.dispatch({ type: 'READ', draft: isUnchanged ? { ...draft, workspace: ours } : draft });
  if (isOnlyChangedHere) {
    // `ours` also has the pages that were published on other devices.
    if (ours !== canvas.workspace()) canvas.setWorkspace(ours);
    return;
  }
  const merged = mergeWorkspaces(draft.workspace, ours, editedHere);
  // The number of tabs is limited. The history keeps the edited texts that no longer fit.
  versions.addReplacedTexts(findLostDocuments([...allTabs(draft.workspace), ...editedHere], merged));
  canvas.setWorkspace(merged);
  // Otherwise, the next save sets the status.
  if (editedHere.length === 0) canvas.setStatus('saved');
}

/** In a conflict, asks the user which text to keep. */
export function reviewConflict(session: DraftSession, onResolved: () => void) {
  if (!session.isIn('conflict') || session.isAsking) return;
  session.isAsking = true;
  const close = () => {
    session.isAsking = false;
  };
  const finish = (draft: CanvasServerDraft | null | undefined, chosen: 'ours' | 'theirs') => {
    if (!draft || !session.isIn('conflict')) return;
    resolveConflict(session, draft, chosen);
    onResolved();
  };
  askWhichToKeep({
    keepLocal() {
      close();
      const { phase } = session.state;
      if (phase.name === 'conflict') finish(phase.theirs, 'ours');
    },
    async useSaved() {
      close();
      // Other devices may have saved a newer text since the question was asked.
      finish(await fetchServerDraft(session.chatId), 'theirs');
    },
    onDismiss: close,
  });
}

/** The text that the user hasn't chosen becomes a version. */
function resolveConflict(session: DraftSession, draft: CanvasServerDraft, chosen: 'ours' | 'theirs') {
  const { canvas, state, versions } = session;
  const { ours, editedHere } = compareWorkspaces(draft.workspace, canvas.workspace(), state.known);
  const next = mergeWorkspaces(draft.workspace, ours, chosen === 'ours' ? editedHere : []);
  session.dispatch({ type: 'READ', draft });
  versions.addReplacedTexts([...findLostEdits(draft.workspace, next), ...findLostEdits(ours, next)]);
  canvas.setWorkspace(next);
  canvas.setStatus(chosen === 'ours' ? 'saving' : 'saved');
}
