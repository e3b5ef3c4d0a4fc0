import { signedInUserId } from '@/services/session/userChange';
import { keepDeviceDraft } from './deviceDraft';
import { type DraftEvent, type DraftState, draftReducer, firstDraftState } from './draftState';
import { createPendingVersions } from './pendingVersions';
import type { SyncedCanvas } from './syncedCanvas';

/** One chat's canvas on its way to the service. */
export type DraftSession = {
  chatId: string;
  userId: string | null;
  /** Another one once the chat has been left: who has waited reads it anew. */
  canvas: SyncedCanvas;
  /** Changes only by `note`. */
  state: DraftState;
  note: (event: DraftEvent) => void;
  isIn: (phase: DraftState['phase']['name']) => boolean;
  /** A version whose time hasn't come holds up nothing: its text is on the service. */
  isSaved: () => boolean;
  /** The user has been asked which of two texts to keep, and hasn't answered yet. */
  isAsking: boolean;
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
    note(event) {
      session.state = draftReducer(session.state, event);
    },
    isIn: (phase) => session.state.phase.name === phase,
    isSaved: () => !versions.next() && session.canvas.workspace() === session.state.saved.workspace,
    isAsking: false,
    versions,
    deviceDraft: keepDeviceDraft(chatId, userId, () =>
      session.isSaved()
        ? null
        : {
            workspace: session.canvas.workspace(),
            known: session.state.known,
            replaced: versions.tabs(),
            isDisputed: session.isIn('conflict'),
          },
    ),
  };
  return session;
}
