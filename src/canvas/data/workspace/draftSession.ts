import { signedInUserId } from '@/services/session/userChange';
import { keepDeviceDraft } from './deviceDraft';
import { type DraftEvent, type DraftState, draftReducer, firstDraftState } from './draftState';
import { createPendingVersions } from './pendingVersions';
import type { SyncedCanvas } from './syncedCanvas';

/** The state of saving one chat's canvas, from opening the chat until the service has everything. */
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
  /** Whether the user is being asked which text to keep. */
  isAsking: boolean;
  /** Earlier texts that the service still has to add to their documents' histories. */
  versions: ReturnType<typeof createPendingVersions>;
  deviceDraft: ReturnType<typeof keepDeviceDraft>;
};

export function openDraftSession(chatId: string, canvas: SyncedCanvas): DraftSession {
  const userId = signedInUserId();
  const versions = createPendingVersions();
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
    // The function returns the unsent changes, or null if there are none.
    deviceDraft: keepDeviceDraft(chatId, userId, () =>
      session.isSaved()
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
