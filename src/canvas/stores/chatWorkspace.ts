import type { CanvasReviewSuggestion, UnmadeEdit } from '@/canvas/data/edits/canvasUpdate';
import { clearCanvasRuntimeSnapshot, setCanvasRuntimeSnapshot } from '@/canvas/data/edits/editRuntime';
import {
  type CanvasAction,
  type CanvasWorkspaceState,
  canvasReducer,
  startState,
} from '@/canvas/data/workspace/canvasReducer';
import type { CanvasTab } from '@/canvas/data/workspace/canvasTabs';
import { activeTabOf, type CanvasWorkspace } from '@/canvas/data/workspace/canvasWorkspace';
import { findReplacedTabs } from '@/canvas/data/workspace/compareWorkspaces';
import { type DraftSync, startDraftSync } from '@/canvas/data/workspace/draftSync';
import { newPictures, withPlacedPictures } from '@/canvas/data/workspace/newPictures';
import { storePictures } from '@/canvas/data/workspace/storePicture';
import type { CanvasSaveStatus } from '@/canvas/data/workspace/syncedCanvas';
import { createStore } from '@/services/createStore';
import type { ContextId } from '@/services/ids';

/** A tab as it was, and the text that took the place of its own. */
export type Rewrite = { before: CanvasTab; code: string };

export type CanvasState = CanvasWorkspaceState & {
  chatId: string | null;
  /** The chat's stored workspace hasn't arrived yet. */
  isLoading: boolean;
  saveStatus: CanvasSaveStatus;
  /** By the id of their tab. They are never stored. */
  reviewSuggestions: Record<string, CanvasReviewSuggestion | undefined>;
  /** What whole new texts have replaced since the app started, the latest first, by the id of their tab. */
  rewrites: Record<string, Rewrite[] | undefined>;
  /** By the id of their reply. */
  unmadeEdits: Record<string, UnmadeEdit | undefined>;
  /** What the chat drew on for a reply, by the id of the reply. */
  sources: Record<string, string | undefined>;
  /** What the chat has selected, and so what a published page may draw on. */
  defaultContextIds: ContextId[];
  defaultMeetingIds: string[];
};

/** What outlasts a visit to another chat. */
const NOTHING_HELD = {
  reviewSuggestions: {},
  rewrites: {},
  unmadeEdits: {},
  sources: {},
  defaultContextIds: [],
  defaultMeetingIds: [],
};

/** The tabs of whichever chat `showChat` names, kept in step with those that the service has stored. */
export function createChatWorkspace() {
  const state = createStore<CanvasState>({
    chatId: null,
    isLoading: false,
    ...startState,
    saveStatus: 'idle',
    ...NOTHING_HELD,
  });
  const workspace = () => state.snapshot().workspace;
  /** Null while the chat has no id yet. */
  let sync: DraftSync | null = null;
  /** What waits for the stored workspace, since it may mean one of its tabs. */
  let waiting: (() => void)[] = [];
  let visit: number | undefined;

  function change(fields: Partial<CanvasState>) {
    const before = state.snapshot();
    const next = { ...before, ...fields };
    next.workspace = withPlacedPictures(next.workspace);
    setCanvasRuntimeSnapshot({ chatId: next.chatId, activeArtifact: activeTabOf(next.workspace) });
    state.set(next);
    if (next.workspace !== before.workspace) sync?.noteChange();
  }

  /** Texts that this replaces or pushes out, and that stand nowhere else, become versions. Only typing replaces its own. */
  function apply(action: CanvasAction, { isTyping = false } = {}) {
    const next = canvasReducer(state.snapshot(), action);
    if (!isTyping) sync?.versions.keep(findReplacedTabs(workspace(), next.workspace));
    change(next);
  }

  function whenLoaded(act: () => void) {
    if (state.snapshot().isLoading) waiting.push(act);
    else act();
  }

  function leaveChat() {
    void sync?.leave();
    sync = null;
    waiting = [];
    clearCanvasRuntimeSnapshot(state.snapshot().chatId);
  }

  function startAfresh(chatId: string | null) {
    leaveChat();
    const showing = state.snapshot().showing + 1;
    change({ ...startState, showing, saveStatus: 'idle', chatId, isLoading: chatId !== null });
    if (chatId !== null) sync = startSync(chatId);
  }

  function startSync(chatId: string) {
    const started = startDraftSync(chatId, {
      workspace,
      setWorkspace,
      setStatus: (saveStatus: CanvasSaveStatus) => change({ saveStatus }),
      onLoaded: finishLoading,
      // An open canvas asks once its window is there: a question that came before would lie below it.
      onConflict: () => workspace().isOpen || started.reviewConflict(),
    });
    return started;
  }

  /** From the sync, which sees to the words itself: what it replaces was typed on, if on another device. */
  function setWorkspace(next: CanvasWorkspace) {
    void storePictures(next);
    const before = workspace().tabs.map(({ handledEdit }) => handledEdit);
    apply({ type: 'SET_WORKSPACE', workspace: next }, { isTyping: true });
    // What has been taken or refused there waits for nobody here.
    const reviewSuggestions = { ...state.snapshot().reviewSuggestions };
    for (const { id, handledEdit } of next.tabs)
      if (handledEdit && !before.includes(handledEdit) && reviewSuggestions[id]?.edit === handledEdit)
        delete reviewSuggestions[id];
    change({ reviewSuggestions });
  }

  function finishLoading(stored: CanvasWorkspace | null) {
    change({ isLoading: false });
    if (stored) setWorkspace(stored);
    const acts = waiting;
    waiting = [];
    for (const act of acts) act();
  }

  /** The tabs of a new chat that has got its id. */
  function takeAlong({ tabs, isOpen }: CanvasWorkspace) {
    for (const tab of tabs) apply({ type: 'PUT_TAB', tab });
    if (tabs.length > 0) apply({ type: isOpen ? 'OPEN' : 'CLOSE' });
  }

  newPictures.subscribe(() => {
    const before = workspace();
    change({});
    sync?.versions.notePictures(before, workspace());
  });

  return {
    state,
    change,
    apply,
    whenLoaded,
    sync: () => sync,

    /** Leaves the chat shown so far, whose draft is sent first. Null is a chat that has no id yet. */
    showChat(chatId: string | null, visitKey?: number) {
      const before = state.snapshot();
      const hasGotItsId = before.chatId === null && visitKey !== undefined && visitKey === visit;
      visit = visitKey;
      if (chatId === before.chatId) return;
      startAfresh(chatId);
      if (hasGotItsId) waiting.push(() => takeAlong(before.workspace));
    },
    /** Leaves the chat, and drops what outlasts a visit to another. */
    forget() {
      startAfresh(null);
      change(NOTHING_HELD);
    },
    /** Resolves once the stored tabs of this chat are there: false if another chat is shown by then. */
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
