import type { CanvasReviewSuggestion } from '@/canvas/data/edits/canvasUpdate';
import {
  applyCanvasRuntimeCodeUpdate,
  type CanvasCodeUpdateMeta,
  clearCanvasEditRuntimeState,
  clearCanvasRuntimeSnapshot,
  setCanvasRuntimeSnapshot,
} from '@/canvas/data/edits/editRuntime';
import { rebaseDocumentFrame } from '@/canvas/data/edits/rebase';
import type { CanvasServerDraft } from '@/canvas/data/workspace/canvasDrafts';
import { type CanvasAction, type CanvasViewMode, canvasReducer } from '@/canvas/data/workspace/canvasReducer';
import { type CanvasArtifact, findMatchingTab, isStableArtifactId } from '@/canvas/data/workspace/canvasTabs';
import {
  activeTabOf,
  type CanvasWorkspace,
  createEmptyCanvasWorkspace,
  reachableTabs,
} from '@/canvas/data/workspace/canvasWorkspace';
import { type CanvasSaveStatus, type DraftSync, startDraftSync } from '@/canvas/data/workspace/draftSync';
import type { DocumentChange } from '@/chat/data/turns/documentChanges';
import { createStore } from '@/services/createStore';

export type CanvasState = {
  chatId: string | null;
  /** The chat's stored workspace hasn't arrived yet. */
  isLoading: boolean;
  workspace: CanvasWorkspace;
  viewMode: CanvasViewMode;
  saveStatus: CanvasSaveStatus;
  /** By the id of their tab. They are never stored. */
  reviewSuggestions: Record<string, CanvasReviewSuggestion | undefined>;
  /** What the chat has selected, and so what a published page may draw on. */
  defaultContextIds: string[];
  defaultMeetingIds: string[];
};

export type CanvasController = ReturnType<typeof createCanvasController>;

/** The canvas of whichever chat `showChat` names. Its operations never change; what changes is in `state`. */
export function createCanvasController() {
  const state = createStore<CanvasState>({
    chatId: null,
    isLoading: false,
    workspace: createEmptyCanvasWorkspace(),
    viewMode: 'preview',
    saveStatus: 'idle',
    reviewSuggestions: {},
    defaultContextIds: [],
    defaultMeetingIds: [],
  });
  const workspace = () => state.snapshot().workspace;
  let sync: DraftSync | null = null;
  /** What was done while loading, to be done again to the stored workspace. */
  let replays: (() => void)[] = [];

  function change(fields: Partial<CanvasState>) {
    const before = state.snapshot();
    const next = { ...before, ...fields };
    setCanvasRuntimeSnapshot({ chatId: next.chatId, activeArtifact: activeTabOf(next.workspace) });
    state.set(next);
    if (next.workspace !== before.workspace) sync?.noteChange();
  }

  const apply = (action: CanvasAction) => change(canvasReducer(state.snapshot(), action));

  function replayAfterLoading(replay: () => void) {
    if (state.snapshot().isLoading) replays.push(replay);
  }

  function dispatch(action: CanvasAction) {
    replayAfterLoading(() => apply(action));
    apply(action);
  }

  const setWorkspace = (next: CanvasWorkspace) => apply({ type: 'SET_WORKSPACE', workspace: next });

  function finishLoading(stored: CanvasWorkspace | null) {
    change({ isLoading: false });
    if (stored) {
      setWorkspace(stored);
      for (const replay of replays) replay();
    } else if (replays.length > 0) sync?.noteChange();
    replays = [];
  }

  function openArtifact(artifact: CanvasArtifact) {
    // A reply's tab that turns out to be stored may hold edits, which the reply's text mustn't replace.
    replayAfterLoading(() => {
      const isStored =
        !isStableArtifactId(artifact.id) && findMatchingTab(reachableTabs(workspace()), artifact);
      apply({ type: 'OPEN_ARTIFACT', artifact: isStored ? { ...artifact, code: '' } : artifact });
    });
    apply({ type: 'OPEN_ARTIFACT', artifact });
  }

  function openDelivered(artifact: CanvasArtifact) {
    replayAfterLoading(() => openDelivered(artifact));
    const { id, type, code, documentBaseCode: baseCode } = artifact;
    const tab = reachableTabs(workspace()).find((other) => other.id === id);
    const canRebase = type === 'markdown' && tab && baseCode !== undefined;
    const rebase = canRebase ? rebaseDocumentFrame(baseCode, code, tab.code) : null;
    if (rebase?.status !== 'conflict')
      return apply({ type: 'OPEN_ARTIFACT', artifact: { ...artifact, code: rebase?.code ?? code } });

    setSuggestion(id, {
      ...{ tabId: id, sourceMessageId: artifact.messageId, baseCode, newCode: code },
      summary: 'Your manuscript has overlapping unsaved edits. Review this suggestion before applying it.',
      mode: 'rewrite',
      appliedCount: 0,
      createdAt: new Date().toISOString(),
    });
  }

  function openKeepingEdits(artifact: CanvasArtifact) {
    replayAfterLoading(() => openKeepingEdits(artifact));
    const tab = findMatchingTab(reachableTabs(workspace()), artifact);
    if (!tab || tab.code === artifact.code) return apply({ type: 'OPEN_ARTIFACT', artifact });

    apply({ type: 'OPEN_ARTIFACT', artifact: { ...artifact, code: '' } });
    setSuggestion(tab.id, {
      ...{ tabId: tab.id, sourceMessageId: artifact.messageId, baseCode: tab.code, newCode: artifact.code },
      summary: '',
      mode: 'rewrite',
      appliedCount: 1,
      createdAt: new Date().toISOString(),
    });
  }

  const setSuggestion = (tabId: string, suggestion?: CanvasReviewSuggestion) =>
    change({ reviewSuggestions: { ...state.snapshot().reviewSuggestions, [tabId]: suggestion } });

  function startAfresh(chatId: string | null) {
    sync?.leave();
    sync = null;
    replays = [];
    clearCanvasRuntimeSnapshot(state.snapshot().chatId);
    const empty = {
      workspace: createEmptyCanvasWorkspace(),
      viewMode: 'preview',
      saveStatus: 'idle',
    } as const;
    change({ ...empty, chatId, isLoading: chatId !== null });
    if (chatId === null) return;
    const setStatus = (saveStatus: CanvasSaveStatus) => change({ saveStatus });
    sync = startDraftSync(chatId, { workspace, setWorkspace, setStatus, onLoaded: finishLoading });
  }

  return {
    state,

    /** Leaves the chat shown so far, whose draft is written first. Null is a chat that has no id yet. */
    showChat(chatId: string | null) {
      if (chatId !== state.snapshot().chatId) startAfresh(chatId);
    },
    /** Leaves the chat, and drops what outlasts a visit to another. */
    forget() {
      startAfresh(null);
      change({ reviewSuggestions: {}, defaultContextIds: [], defaultMeetingIds: [] });
    },

    openArtifact,
    /** Opens what a turn delivered, on top of the user's own edits; where both changed the same lines, asks. */
    openDelivered,
    /** For a file read from a project: where its tab holds another text, that stays, and the file's waits for review. */
    openKeepingEdits,
    closeTab: (tabId: string) => dispatch({ type: 'CLOSE_TAB', tabId }),
    restoreClosedTab: (tabId: string) => dispatch({ type: 'RESTORE_CLOSED_TAB', tabId }),
    switchTab: (tabId: string) => dispatch({ type: 'SWITCH_TAB', tabId }),
    setViewMode: (mode: CanvasViewMode) => dispatch({ type: 'SET_VIEW_MODE', mode }),
    toggleMaximized: () => dispatch({ type: 'TOGGLE_MAXIMIZED' }),
    open: () => dispatch({ type: 'OPEN' }),
    close: () => dispatch({ type: 'CLOSE' }),
    applyDocumentChange: (notice: DocumentChange) => dispatch({ type: 'DOCUMENT_CHANGE', change: notice }),

    updateCode(tabId: string, code: string, meta: CanvasCodeUpdateMeta = {}) {
      const sourceMessageId = meta.sourceMessageId || null;
      dispatch({ type: 'UPDATE_CODE', tabId, code });
      applyCanvasRuntimeCodeUpdate(tabId, meta);
      sync?.queueSnapshot({ reason: sourceMessageId ? 'assistant_update' : 'manual_edit', sourceMessageId });
    },

    queueReviewSuggestion: (suggestion: CanvasReviewSuggestion) =>
      setSuggestion(suggestion.tabId, suggestion),
    clearReviewSuggestion(tabId: string, { clearRuntimeState = false } = {}) {
      if (clearRuntimeState) clearCanvasEditRuntimeState(tabId);
      setSuggestion(tabId, undefined);
    },

    setDefaultContextIds: (defaultContextIds: string[]) => change({ defaultContextIds }),
    setDefaultMeetingIds: (defaultMeetingIds: string[]) => change({ defaultMeetingIds }),

    reviewConflict: () => sync?.reviewConflict(),
    /** `shown` is the draft in another layout. */
    applyServerDraft: (draft: CanvasServerDraft, shown?: CanvasWorkspace) =>
      sync?.applyServerDraft(draft, shown),
    /** Whether the service holds every edit afterwards. */
    saveNow: async () => (await sync?.saveNow()) ?? false,
    saveWaitingEdits: () => sync?.saveWaitingEdits(),
  };
}
