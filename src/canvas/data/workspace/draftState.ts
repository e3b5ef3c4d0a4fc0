import type { CanvasServerDraft } from './canvasDrafts';
import type { CanvasWorkspace } from './canvasWorkspace';
import { fingerprintsOf, type KnownTexts } from './compareWorkspaces';

/** What this device knows of a chat's draft on the service. */
export type DraftState = {
  phase:
    | { name: 'loading' | 'syncing' | 'ended' }
    /** Only the device's draft is written until the user has chosen. */
    | { name: 'conflict'; theirs: CanvasServerDraft };
  /** The draft as the service was last known to hold it. */
  saved: { workspace?: CanvasWorkspace; version: number | null; stored?: CanvasWorkspace };
  known: KnownTexts;
  /** Saves that have failed since one arrived. */
  failures: number;
  isChatGone: boolean;
};

export type DraftEvent =
  | { type: 'READ' | 'DISPUTED'; draft: CanvasServerDraft }
  /** What an earlier run has left on the device. */
  | { type: 'FOUND'; known: KnownTexts }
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
  const held = ({ workspace, version, stored = saved.stored }: CanvasServerDraft) => ({
    saved: { workspace, version: version ?? saved.version, stored },
    known: { ...known, held: fingerprintsOf(workspace) },
  });

  switch (event.type) {
    case 'READ':
      return { ...state, phase: { name: 'syncing' }, ...held(event.draft) };
    case 'DISPUTED':
      return { ...state, phase: { name: 'conflict', theirs: event.draft } };
    case 'FOUND':
      return { ...state, phase: { name: 'syncing' }, known: event.known };
    case 'SENDING': {
      // Should the answer be lost, the app still knows this text for its own.
      const sent = [...new Set([...known.sent, ...fingerprintsOf(event.workspace)])];
      return { ...state, known: { ...known, sent } };
    }
    case 'SAVED': {
      // What was sent before can't arrive any more.
      const next = held(event);
      return { ...state, ...next, known: { ...next.known, sent: [] }, failures: 0 };
    }
    case 'FAILED':
      return { ...state, failures: state.failures + 1, isChatGone: event.isChatGone };
    case 'ENDED':
      return { ...state, phase: { name: 'ended' } };
  }
}
