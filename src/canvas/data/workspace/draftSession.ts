import { signedInUserId } from '@/services/session/userChange';
import { keepDeviceDraft } from './deviceDraft';
import { type DraftEvent, type DraftState, draftReducer, firstDraftState } from './draftState';
import { createPendingVersions } from './pendingVersions';
import type { SyncedCanvas } from './syncedCanvas';

/** The state of saving one chat's canvas. */
export type DraftSession = {
  chatId: string;
  userId: string | null;
  /** When the user leaves the chat, this becomes a copy without a screen, so read it again after every `await`. */
  canvas: SyncedCanvas;
  /** Only changed by `dispatch`. */
  state: DraftState;
  dispatch: (event: DraftEvent) => void;
  isIn: (phase: DraftState['phase']['name']) => boolean;
  /** Whether the service has everything, apart from versions that have to wait. */
  isSaved: () => boolean;
  isAsking: boolean;
  versions: ReturnType<typeof createPendingVersions>;
  deviceDraft: ReturnType<typeof keepDeviceDraft>;
};

export function openDraftSession(chatId: string, canvas: SyncedCanvas): DraftSession {
  const userId = signedInUserId();
  const versions = createPendingVersions();
  /** Whether the user has only switched tabs, or opened, closed or resized the canvas. Restarts may forget that. */
  function hasOnlyNewLayout() {
    const [now, { workspace: saved }] = [session.canvas.workspace(), session.state.saved];
    return (
      saved !== undefined &&
      versions.tabs().length === 0 &&
      now.tabs === saved.tabs &&
      now.closedTabs === saved.closedTabs &&
      now.deletedDocumentIds === saved.deletedDocumentIds
    );
  }
  const session: DraftSession = {
    chatId,
    userId,
    canvas,
    state: firstDraftState,
    dispatch(event) {
      session.state = draftReducer(session.state, event);
    },
    isIn: (phase) => session.state.phase.name === phase,
    isSaved: () => !versions.nextDue() && session.canvas.workspace() === session.state.saved.workspace,
    isAsking: false,
    versions,
    deviceDraft: keepDeviceDraft(chatId, userId, () =>
      session.isSaved() || hasOnlyNewLayout()
        ? null
        : {
            workspace: session.canvas.workspace(),
            known: session.state.known,
            replaced: versions.tabs(),
            hasConflict: session.isIn('conflict'),
          },
    ),
  };
  return session;
}
