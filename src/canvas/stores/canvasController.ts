import type { CanvasReviewSuggestion } from '@/canvas/data/edits/canvasUpdate';
import {
  applyCanvasRuntimeCodeUpdate,
  type CanvasCodeUpdateMeta,
  clearCanvasEditRuntimeState,
  clearCanvasRuntimeSnapshot,
  setCanvasRuntimeSnapshot,
} from '@/canvas/data/edits/editRuntime';
import { rebaseDocumentFrame } from '@/canvas/data/edits/rebase';
import { digest } from '@/canvas/data/textDigest';
import type { CanvasServerDraft } from '@/canvas/data/workspace/canvasDrafts';
import {
  type CanvasAction,
  type CanvasViewMode,
  type CanvasWorkspaceState,
  canvasReducer,
  startState,
} from '@/canvas/data/workspace/canvasReducer';
import {
  type CanvasArtifact,
  type CanvasTab,
  findMatchingTab,
  isEdited,
} from '@/canvas/data/workspace/canvasTabs';
import { activeTabOf, type CanvasWorkspace, reachableTabs } from '@/canvas/data/workspace/canvasWorkspace';
import { findReplacedTabs } from '@/canvas/data/workspace/compareWorkspaces';
import { type DraftSync, startDraftSync } from '@/canvas/data/workspace/draftSync';
import type { CanvasSaveStatus } from '@/canvas/data/workspace/syncedCanvas';
import { createStore } from '@/services/createStore';
import type { ContextId } from '@/services/ids';
import type { DocumentChange } from '@/turns/data/documentChanges';

export type CanvasState = CanvasWorkspaceState & {
  chatId: string | null;
  /** The chat's stored workspace hasn't arrived yet. */
  isLoading: boolean;
  saveStatus: CanvasSaveStatus;
  /** By the id of their tab. They are never stored. */
  reviewSuggestions: Record<string, CanvasReviewSuggestion | undefined>;
  /** What the chat has selected, and so what a published page may draw on. */
  defaultContextIds: ContextId[];
  defaultMeetingIds: string[];
};

export type CanvasController = ReturnType<typeof createCanvasController>;

/**
 * The canvas of whichever chat `showChat` names. Its operations never change; what changes is in `state`.
 * No words of the user are lost by any of them: each text stays in a tab, a closed tab or a version.
 */
export function createCanvasController() {
  const state = createStore<CanvasState>({
    chatId: null,
    isLoading: false,
    ...startState,
    saveStatus: 'idle',
    reviewSuggestions: {},
    defaultContextIds: [],
    defaultMeetingIds: [],
  });
  const workspace = () => state.snapshot().workspace;
  const findTab = (tabId: string) => workspace().tabs.find(({ id }) => id === tabId);
  let sync: DraftSync | null = null;
  /** What waits for the stored workspace, since it may mean one of its tabs. */
  let waiting: (() => void)[] = [];
  let visit: number | undefined;

  function change(fields: Partial<CanvasState>) {
    const before = state.snapshot();
    const next = { ...before, ...fields };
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
  const dispatch = (action: CanvasAction) => whenLoaded(() => apply(action));

  /** From the sync, which sees to the words itself: what it replaces was typed on, if on another device. */
  const setWorkspace = (next: CanvasWorkspace) =>
    apply({ type: 'SET_WORKSPACE', workspace: next }, { isTyping: true });

  function finishLoading(stored: CanvasWorkspace | null) {
    change({ isLoading: false });
    if (stored) setWorkspace(stored);
    const acts = waiting;
    waiting = [];
    for (const act of acts) act();
  }

  function openArtifact(artifact: CanvasArtifact) {
    const { type, code, documentBaseCode } = artifact;
    const open = (fields: Partial<CanvasArtifact> = {}) =>
      apply({ type: 'OPEN_ARTIFACT', artifact: { ...artifact, ...fields } });
    const tab = findMatchingTab(reachableTabs(workspace()), artifact);
    if (!tab || !isEdited(tab) || tab.code === code) return open();
    // Opened again: it is the text that the user has edited since.
    if (!code || digest(code) === tab.given) return open({ code: '' });

    const rebase =
      type === 'markdown' && documentBaseCode !== undefined
        ? rebaseDocumentFrame(documentBaseCode, code, tab.code)
        : null;
    if (rebase && rebase.status !== 'conflict') return open({ code: rebase.code, given: digest(code) });

    open({ code: '' });
    setSuggestion(tab.id, {
      tabId: tab.id,
      sourceMessageId: artifact.messageId,
      baseCode: tab.code,
      newCode: code,
      summary: rebase
        ? 'Your manuscript has overlapping unsaved edits. Review this suggestion before applying it.'
        : '',
      mode: 'rewrite',
      appliedCount: 1,
      createdAt: new Date().toISOString(),
    });
  }

  const setSuggestion = (tabId: string, suggestion?: CanvasReviewSuggestion) =>
    change({ reviewSuggestions: { ...state.snapshot().reviewSuggestions, [tabId]: suggestion } });

  /** The tabs of a new chat that has got its id. */
  function takeAlong({ tabs, isOpen }: CanvasWorkspace) {
    for (const tab of tabs) apply({ type: 'PUT_TAB', tab });
    if (tabs.length > 0) apply({ type: isOpen ? 'OPEN' : 'CLOSE' });
  }

  function startAfresh(chatId: string | null) {
    void sync?.leave();
    sync = null;
    waiting = [];
    clearCanvasRuntimeSnapshot(state.snapshot().chatId);
    const showing = state.snapshot().showing + 1;
    change({ ...startState, showing, saveStatus: 'idle', chatId, isLoading: chatId !== null });
    if (chatId === null) return;
    const started = startDraftSync(chatId, {
      workspace,
      setWorkspace,
      setStatus: (saveStatus: CanvasSaveStatus) => change({ saveStatus }),
      onLoaded: finishLoading,
      // An open canvas asks once its window is there: a question that came before would lie below it.
      onConflict: () => workspace().isOpen || started.reviewConflict(),
    });
    sync = started;
  }

  return {
    state,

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
      change({ reviewSuggestions: {}, defaultContextIds: [], defaultMeetingIds: [] });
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

    /**
     * The one way to open a text, whoever made it. Where its tab holds words of the user, those stay: the new
     * text is brought together with them, or waits for review.
     */
    openArtifact: (artifact: CanvasArtifact) => whenLoaded(() => openArtifact(artifact)),
    closeTab: (tabId: string) => dispatch({ type: 'CLOSE_TAB', tabId }),
    restoreClosedTab: (tabId: string) => dispatch({ type: 'RESTORE_CLOSED_TAB', tabId }),
    switchTab: (tabId: string) => dispatch({ type: 'SWITCH_TAB', tabId }),
    /** For a document with something new: it comes up, unless the user is writing in another one. */
    presentTab: (tabId: string) => dispatch({ type: 'PRESENT_TAB', tabId }),
    setViewMode: (mode: CanvasViewMode) => dispatch({ type: 'SET_VIEW_MODE', mode }),
    toggleEditing: () => dispatch({ type: 'TOGGLE_EDITING' }),
    toggleMaximized: () => dispatch({ type: 'TOGGLE_MAXIMIZED' }),
    open: () => dispatch({ type: 'OPEN' }),
    close: () => dispatch({ type: 'CLOSE' }),
    applyDocumentChange: (notice: DocumentChange) => dispatch({ type: 'DOCUMENT_CHANGE', change: notice }),

    /** What the user types replaces their own text; what a reply brings keeps that as a version. */
    updateCode(tabId: string, code: string, meta: CanvasCodeUpdateMeta = {}) {
      const sourceMessageId = meta.sourceMessageId || null;
      const { handledEdit, isWhole } = meta;
      const given = isWhole ? digest(code) : undefined;
      const before = findTab(tabId);
      apply({ type: 'UPDATE_CODE', tabId, code, handledEdit, given }, { isTyping: !sourceMessageId });
      applyCanvasRuntimeCodeUpdate(tabId, meta);
      const tab = findTab(tabId);
      if (!before || !tab) return;
      if (sourceMessageId) sync?.versions.noteReply(tab, sourceMessageId);
      else sync?.versions.noteTyping(before, tab);
    },

    queueReviewSuggestion: (suggestion: CanvasReviewSuggestion) =>
      setSuggestion(suggestion.tabId, suggestion),
    clearReviewSuggestion: (tabId: string) => setSuggestion(tabId, undefined),
    refuseReviewSuggestion(tabId: string) {
      const handledEdit = state.snapshot().reviewSuggestions[tabId]?.edit;
      clearCanvasEditRuntimeState(tabId);
      setSuggestion(tabId, undefined);
      if (handledEdit) apply({ type: 'REFUSE_EDIT', tabId, handledEdit });
    },

    setDefaultContextIds: (defaultContextIds: ContextId[]) => change({ defaultContextIds }),
    setDefaultMeetingIds: (defaultMeetingIds: string[]) => change({ defaultMeetingIds }),

    reviewConflict: () => sync?.reviewConflict(),
    /** Whether the service holds everything afterwards. */
    saveNow: async () => (await sync?.saveNow()) ?? false,
    /** Sends no more of this chat, which is gone. */
    abandon(chatId: string) {
      if (chatId === state.snapshot().chatId) sync?.abandon();
    },
    /** Takes over what the service holds by now. True when that is something else. */
    refresh: async () => (await sync?.refresh()) ?? false,
    /** A version that the service has restored in its draft. Other tabs may have been edited since. */
    takeRestored(draft: CanvasServerDraft, tabId: string, backedUp: CanvasTab | null) {
      const tab = draft.workspace.tabs.find(({ id }) => id === tabId);
      for (const version of [backedUp, tab]) if (version) sync?.versions.noteMade(version);
      if (tab) apply({ type: 'RENEW_TAB', tab });
      sync?.meet(draft);
    },
  };
}
