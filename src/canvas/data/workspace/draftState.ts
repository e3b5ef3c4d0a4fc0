import type { CanvasServerDraft } from './canvasDrafts';
import type { CanvasWorkspace } from './canvasWorkspace';
import { fingerprintsOf, type KnownTexts } from './compareWorkspaces';

/**
 * What this device knows about a chat's draft (the content of its canvas) on the service. Its phases:
 * loading → syncing: the device's draft was read, and the service's if possible.
 * syncing → conflict: another device has edited the same document. Changes stay on this device.
 * conflict → syncing: the user has chosen a text.
 * ended: saving has stopped, because the user has left the chat or it was deleted.
 */
export type DraftState = {
  phase:
    | { name: 'loading' | 'syncing' | 'ended' }
    /** `theirs` is the service's draft, with the other text. */
    | { name: 'conflict'; theirs: CanvasServerDraft };
  /** The service's latest known draft. `stored` also has the fields that this version of the app doesn't know. */
  saved: { workspace?: CanvasWorkspace; version: number | null; stored?: CanvasWorkspace };
  known: KnownTexts;
  /** Failed saves since the last success. */
  failures: number;
  isChatGone: boolean;
};

export type DraftEvent =
  | { type: 'READ' | 'CONFLICT'; draft: CanvasServerDraft }
  /** An earlier sync has left a draft on the device. */
  | { type: 'FOUND_ON_DEVICE'; known: KnownTexts }
  | { type: 'SENDING'; workspace: CanvasWorkspace }
  | { type: 'SAVED'; workspace: CanvasWorkspace; version: number | null }
  | { type: 'FAILED'; isChatGone: boolean }
  | { type: 'ENDED' };

export const firstDraftState: DraftState = {
  phase: { name: 'loading' },
  saved: { version: null },
  known: { held: [], sent: [] },
  failures: 0,
  isChatGone: false,
};

export function draftReducer(state: DraftState, event: DraftEvent): DraftState {
  const { saved, known } = state;
  const withServerDraft = ({ workspace, version, stored = saved.stored }: CanvasServerDraft) => ({
    saved: { workspace, version: version ?? saved.version, stored },
    known: { ...known, held: fingerprintsOf(workspace) },
  });

  switch (event.type) {
    case 'READ':
      return { ...state, phase: { name: 'syncing' }, ...withServerDraft(event.draft) };
    case 'CONFLICT':
      return { ...state, phase: { name: 'conflict', theirs: event.draft } };
    case 'FOUND_ON_DEVICE':
      return { ...state, phase: { name: 'syncing' }, known: event.known };
    case 'SENDING': {
      // Even if the response gets lost, the app can recognise these texts as its own.
      const sent = [...new Set([...known.sent, ...fingerprintsOf(event.workspace)])];
      return { ...state, known: { ...known, sent } };
    }
    case 'SAVED': {
      // The service refuses requests with an outdated version, so the texts in `sent` can't arrive any more.
      const next = withServerDraft(event);
      return { ...state, ...next, known: { ...next.known, sent: [] }, failures: 0 };
    }
    case 'FAILED':
      return { ...state, failures: state.failures + 1, isChatGone: event.isChatGone };
    case 'ENDED':
      return { ...state, phase: { name: 'ended' } };
  }
}
