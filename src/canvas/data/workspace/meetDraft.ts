import { askWhichToKeep } from './askWhichToKeep';
import { type CanvasServerDraft, fetchServerDraft } from './canvasDrafts';
import {
  allTabs,
  compareWorkspaces,
  findDroppedTabs,
  findLostTabs,
  fingerprintsOf,
  mergeWorkspaces,
} from './compareWorkspaces';
import type { DraftSession } from './draftSession';
import { withPlacedPictures } from './newPictures';

/** Brings together what the service holds and what was written here. Only one document's two texts need the user. */
export function meetDraft(session: DraftSession, draft: CanvasServerDraft) {
  const { canvas, state, versions, deviceDraft } = session;
  const { known, saved } = state;
  // Of a text whose pictures have got their addresses, nobody has changed a word.
  const placed = saved.workspace ? fingerprintsOf(withPlacedPictures(saved.workspace)) : [];
  const { ours, edited, isOursAlone, isDisputed } = compareWorkspaces(draft.workspace, canvas.workspace(), {
    ...known,
    held: [...known.held, ...placed],
  });
  if (isDisputed) {
    session.note({ type: 'DISPUTED', draft });
    deviceDraft.update();
    canvas.setStatus('conflict');
    canvas.onConflict?.();
    return;
  }
  session.note({ type: 'READ', draft });
  if (isOursAlone) {
    if (ours !== canvas.workspace()) canvas.setWorkspace(ours);
    return;
  }
  const merged = mergeWorkspaces(draft.workspace, ours, edited);
  versions.keep(findDroppedTabs([...allTabs(draft.workspace), ...edited], merged));
  canvas.setWorkspace(merged);
  if (edited.length === 0) canvas.setStatus('saved');
}

/** Asks the user, if there is something to ask and no question open. `onSettled` is called once they have chosen. */
export function reviewConflict(session: DraftSession, onSettled: () => void) {
  if (!session.isIn('conflict') || session.isAsking) return;
  session.isAsking = true;
  const close = () => {
    session.isAsking = false;
  };
  const settle = (draft: CanvasServerDraft | null | undefined, chosen: 'ours' | 'theirs') => {
    if (!draft || !session.isIn('conflict')) return;
    settleConflict(session, draft, chosen);
    onSettled();
  };
  askWhichToKeep({
    keepLocal() {
      close();
      const { phase } = session.state;
      if (phase.name === 'conflict') settle(phase.theirs, 'ours');
    },
    async useSaved() {
      close();
      settle(await fetchServerDraft(session.chatId), 'theirs');
    },
    onDismiss: close,
  });
}

/** The text that isn't chosen becomes a version. */
function settleConflict(session: DraftSession, draft: CanvasServerDraft, chosen: 'ours' | 'theirs') {
  const { canvas, state, versions } = session;
  const { ours, edited } = compareWorkspaces(draft.workspace, canvas.workspace(), state.known);
  const next = mergeWorkspaces(draft.workspace, ours, chosen === 'ours' ? edited : []);
  session.note({ type: 'READ', draft });
  versions.keep([...findLostTabs(draft.workspace, next), ...findLostTabs(ours, next)]);
  canvas.setWorkspace(next);
  canvas.setStatus(chosen === 'ours' ? 'saving' : 'saved');
}
