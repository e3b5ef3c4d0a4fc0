import {
  type CanvasReviewSuggestion,
  type FailedEdit,
  withoutLatest,
} from '@/canvas/data/edits/canvasUpdate';
import { clearCanvasRuntimeSnapshot, setCanvasRuntimeSnapshot } from '@/canvas/data/edits/editRuntime';
import {
  type CanvasAction,
  type CanvasWorkspaceState,
  canvasReducer,
  emptyCanvasState,
} from '@/canvas/data/workspace/canvasReducer';
import { type CanvasTab, hasHandled } from '@/canvas/data/workspace/canvasTabs';
import { activeTabOf, type CanvasWorkspace } from '@/canvas/data/workspace/canvasWorkspace';
import { findLostTexts } from '@/canvas/data/workspace/compareWorkspaces';
import { type DraftSync, startDraftSync } from '@/canvas/data/workspace/draftSync';
import { newPictures, withPictureUrls } from '@/canvas/data/workspace/newPictures';
import { storePictures } from '@/canvas/data/workspace/storePicture';
import type { CanvasSaveStatus } from '@/canvas/data/workspace/syncedCanvas';
import { createStore } from '@/services/createStore';
import type { ContextId } from '@/services/ids';

/** A tab before its rewrite, and the text that has replaced its own. */
export type Rewrite = { before: CanvasTab; code: string };

export type CanvasState = CanvasWorkspaceState & {
  chatId: string | null;
  isLoading: boolean;
  saveStatus: CanvasSaveStatus;
  /** Suggested edits, by the id of their tab. */
  reviewSuggestions: Record<string, CanvasReviewSuggestion | undefined>;
  /** By the id of the tab, the latest first. */
  rewrites: Record<string, Rewrite[] | undefined>;
  /** Edits that have changed nothing, by the id of their reply or plan step. */
  failedEdits: Record<string, FailedEdit | undefined>;
  /** What is selected in the chat. A page that the user publishes may use it, too. */
  defaultContextIds: ContextId[];
  defaultMeetingIds: string[];
};

/** Stays when the user goes to another chat. */
const INITIAL_LASTING_STATE = {
  reviewSuggestions: {},
  rewrites: {},
  failedEdits: {},
  defaultContextIds: [],
  defaultMeetingIds: [],
};

/** Contains the documents of one chat, and keeps them in sync with the service. */
export function createChatWorkspace() {
  const state = createStore<CanvasState>({
    chatId: null,
    isLoading: false,
    ...emptyCanvasState,
    saveStatus: 'idle',
    ...INITIAL_LASTING_STATE,
  });
  const workspace = () => state.snapshot().workspace;
  /** Null while the chat has no id yet. */
  let sync: DraftSync | null = null;
  /** Actions that wait for the stored tabs. */
  let waitingActions: (() => void)[] = [];
  // Identifies the user's visit to the conversation. It stays the same when a new chat gets its id.
  let visit: number | undefined;

  function change(fields: Partial<CanvasState>) {
    const before = state.snapshot();
    const next = { ...before, ...fields };
    next.workspace = withPictureUrls(next.workspace);
    // For the next request, which tells the model about this document.
    setCanvasRuntimeSnapshot({ chatId: next.chatId, activeArtifact: activeTabOf(next.workspace) });
    state.set(next);
    if (next.workspace !== before.workspace) sync?.noteChange();
  }

  /**
   * Texts that the action replaces become versions in their documents' histories, and so do removed ones that the user
   * has edited. `skipsVersions` prevents this.
   */
  function apply(action: CanvasAction, { skipsVersions = false } = {}) {
    const next = canvasReducer(state.snapshot(), action);
    if (!skipsVersions) sync?.versions.addReplacedTexts(findLostTexts(workspace(), next.workspace));
    change(next);
  }

  function whenLoaded(act: () => void) {
    if (state.snapshot().isLoading) waitingActions.push(act);
    else act();
  }

  function leaveChat() {
    void sync?.leave();
    sync = null;
    waitingActions = [];
    clearCanvasRuntimeSnapshot(state.snapshot().chatId);
  }

  function resetFor(chatId: string | null) {
    leaveChat();
    const viewKey = state.snapshot().viewKey + 1;
    change({ ...emptyCanvasState, viewKey, saveStatus: 'idle', chatId, isLoading: chatId !== null });
    if (chatId !== null) sync = startSync(chatId);
  }

  function startSync(chatId: string) {
    const started = startDraftSync(chatId, {
      workspace,
      setWorkspace,
      setStatus: (saveStatus: CanvasSaveStatus) => change({ saveStatus }),
      onLoaded: finishLoading,
      // If the canvas is open, its header asks the user. A question from here would be behind it.
      onConflict: () => workspace().isOpen || started.reviewConflict(),
    });
    return started;
  }

  /** For texts that this would lose, the sync has already queued versions. */
  function setWorkspace(next: CanvasWorkspace) {
    void storePictures(next);
    const before = workspace().tabs;
    apply({ type: 'SET_WORKSPACE', workspace: next }, { skipsVersions: true });
    // Removes the suggested edits that were accepted or rejected on another device.
    const reviewSuggestions = { ...state.snapshot().reviewSuggestions };
    for (const tab of next.tabs)
      reviewSuggestions[tab.id] = withoutLatest(
        reviewSuggestions[tab.id],
        ({ edit }) => hasHandled(tab, edit) && !before.some((old) => hasHandled(old, edit)),
      );
    change({ reviewSuggestions });
  }

  function finishLoading(stored: CanvasWorkspace | null) {
    change({ isLoading: false });
    if (stored) setWorkspace(stored);
    const acts = waitingActions;
    waitingActions = [];
    for (const act of acts) act();
  }

  /** Keeps the tabs of a new chat when it gets its id. */
  function moveTabs({ tabs, isOpen }: CanvasWorkspace) {
    for (const tab of tabs) apply({ type: 'ADD_TAB', tab });
    if (tabs.length > 0) apply({ type: isOpen ? 'OPEN' : 'CLOSE' });
  }

  // When a new picture has been uploaded, `change` puts its URL into the texts.
  newPictures.subscribe(() => {
    const before = workspace();
    change({});
    sync?.versions.updatePictures(before, workspace());
  });

  return {
    state,
    change,
    apply,
    whenLoaded,
    sync: () => sync,

    /** Sends the unsaved changes of the previous chat. Null is a new chat without an id, or none at all. */
    showChat(chatId: string | null, visitKey?: number) {
      const before = state.snapshot();
      const hasGotItsId = before.chatId === null && visitKey !== undefined && visitKey === visit;
      visit = visitKey;
      if (chatId === before.chatId) return;
      resetFor(chatId);
      if (hasGotItsId) waitingActions.push(() => moveTabs(before.workspace));
    },
    /** Leaves the chat, and also clears what would stay for the next one. */
    forget() {
      resetFor(null);
      change(INITIAL_LASTING_STATE);
    },
    /** Waits for the stored tabs of this chat. Resolves to false if another chat is on screen by then. */
    loaded: (chatId: string | null) =>
      new Promise<boolean>((resolve) => {
        const isShown = () => state.snapshot().chatId === chatId;
        const check = () => {
          if (isShown() && state.snapshot().isLoading) return;
          stop();
          resolve(isShown());
        };
        const stop = state.subscribe(check);
        check();
      }),
  };
}
