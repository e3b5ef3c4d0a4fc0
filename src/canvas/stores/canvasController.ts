import {
  type CanvasReviewSuggestion,
  editsOf,
  type FailedEdit,
  withoutLatest,
} from '@/canvas/data/edits/canvasUpdate';
import {
  applyCanvasRuntimeCodeUpdate,
  type CanvasCodeUpdateMeta,
  clearCanvasEditRuntimeState,
} from '@/canvas/data/edits/editRuntime';
import { mergeOpenedText } from '@/canvas/data/edits/mergeOpenedText';
import type { CanvasServerDraft } from '@/canvas/data/workspace/canvasDrafts';
import {
  type CanvasAction,
  type CanvasViewMode,
  canvasReducer,
  isPageInUse,
  type PageUse,
} from '@/canvas/data/workspace/canvasReducer';
import {
  type CanvasArtifact,
  type CanvasTab,
  findMatchingTab,
  withHandled,
} from '@/canvas/data/workspace/canvasTabs';
import { reachableTabs } from '@/canvas/data/workspace/canvasWorkspace';
import type { ContextId } from '@/services/ids';
import { digest } from '@/services/textDigest';
import type { DocumentChange } from '@/turns/data/documentChanges';
import { askBeforeLeaving } from './askBeforeLeaving';
import { createChatWorkspace, type Rewrite } from './chatWorkspace';

export type CanvasController = ReturnType<typeof createCanvasController>;

/**
 * Controls the canvas: the panel in which a chat's documents are shown and edited. No text of the user gets lost: it
 * stays in a tab, a closed tab or a version.
 */
export function createCanvasController() {
  // `apply` runs an action of the reducer, `change` sets fields of the state, and `whenLoaded` waits for the stored
  // tabs. `sync()` is null while the chat has no id.
  const { state, change, apply, whenLoaded, sync, showChat, forget, loaded } = createChatWorkspace();
  const findTab = (tabId: string) => state.snapshot().workspace.tabs.find(({ id }) => id === tabId);

  const leavePage = (leave: () => void) => askBeforeLeaving(state.snapshot().pageUse, leave);
  const dispatch = (action: CanvasAction) =>
    whenLoaded(() => {
      // An action that closes or replaces the page on screen resets `pageUse`. If that was "none" before, `leavePage`
      // asks nothing.
      const wouldLeavePage = canvasReducer(state.snapshot(), action).pageUse === 'none';
      if (wouldLeavePage) leavePage(() => apply(action));
      else apply(action);
    });

  const setSuggestion = (tabId: string, suggestion?: CanvasReviewSuggestion) =>
    change({ reviewSuggestions: { ...state.snapshot().reviewSuggestions, [tabId]: suggestion } });

  const setRewrites = (tabId: string, rewrites: Rewrite[]) =>
    change({ rewrites: { ...state.snapshot().rewrites, [tabId]: rewrites } });

  function openArtifact(opened: CanvasArtifact) {
    const { workspace } = state.snapshot();
    const tab = findMatchingTab(reachableTabs(workspace), opened);
    const isInUse = isPageInUse(state.snapshot(), tab?.id);
    const { artifact, suggestion } = mergeOpenedText(opened, tab, isInUse);
    apply({ type: 'OPEN_ARTIFACT', artifact });
    if (suggestion) setSuggestion(suggestion.tabId, suggestion);
  }

  return {
    state,
    showChat,
    forget,
    loaded,

    /** If the document's tab has edits of the user, the new text is merged with them, or waits for review. */
    openArtifact: (artifact: CanvasArtifact) => whenLoaded(() => openArtifact(artifact)),
    closeTab: (tabId: string) => dispatch({ type: 'CLOSE_TAB', tabId }),
    restoreClosedTab: (tabId: string) => dispatch({ type: 'RESTORE_CLOSED_TAB', tabId }),
    switchTab: (tabId: string) => dispatch({ type: 'SWITCH_TAB', tabId }),
    /** Shows a document with something new, unless the user is writing in another one. */
    presentTab: (tabId: string) => dispatch({ type: 'PRESENT_TAB', tabId }),
    setViewMode: (mode: CanvasViewMode) => dispatch({ type: 'SET_VIEW_MODE', mode }),
    toggleEditing: () => dispatch({ type: 'TOGGLE_EDITING' }),
    notePageUse: (pageUse: PageUse) => whenLoaded(() => apply({ type: 'USE_PAGE', pageUse })),
    leavePage,
    toggleMaximized: () => dispatch({ type: 'TOGGLE_MAXIMIZED' }),
    open: () => dispatch({ type: 'OPEN' }),
    close: () => dispatch({ type: 'CLOSE' }),
    applyDocumentChange: (notice: DocumentChange) => dispatch({ type: 'DOCUMENT_CHANGE', change: notice }),

    updateCode(tabId: string, code: string, meta: CanvasCodeUpdateMeta = {}) {
      const sourceMessageId = meta.sourceMessageId || null;
      const { handledEdits, isRewrite } = meta;
      // With this digest, the new text doesn't count as edited by the user.
      const given = isRewrite ? digest(code) : undefined;
      const before = findTab(tabId);
      // `apply` turns the text before into a version. For typed text, `addEditedText` below does that.
      apply({ type: 'UPDATE_CODE', tabId, code, handledEdits, given }, { skipsVersions: !sourceMessageId });
      // Updates what the next message tells the model about its earlier edits.
      applyCanvasRuntimeCodeUpdate(tabId, meta);
      const tab = findTab(tabId);
      if (!before || !tab) return;
      if (sourceMessageId) sync()?.versions.addFromReply(tab, sourceMessageId);
      else sync()?.versions.addEditedText(before, tab);
      if (!isRewrite) return;
      setRewrites(tabId, [{ before, code }, ...(state.snapshot().rewrites[tabId] ?? [])]);
      // The user may look for the previous text in the history.
      void sync()?.saveNow();
    },

    /** The rewritten text becomes a version. */
    undoRewrite(tabId: string) {
      const [latest, ...earlier] = state.snapshot().rewrites[tabId] ?? [];
      if (!latest) return;
      clearCanvasEditRuntimeState(tabId);
      apply({ type: 'REPLACE_TAB', tab: latest.before });
      setRewrites(tabId, earlier);
    },
    dismissRewriteNotice: (tabId: string) =>
      apply({ type: 'MARK_TAB', tabId, marks: { isRewritten: false } }),

    notePublishedPages: (artifact: CanvasArtifact) =>
      dispatch({ type: 'ADD_PUBLISHED_PAGES', tab: artifact }),

    queueReviewSuggestion: (suggestion: CanvasReviewSuggestion) =>
      setSuggestion(suggestion.tabId, suggestion),
    noteFailedEdit: (messageId: string, edit?: FailedEdit) =>
      change({ failedEdits: { ...state.snapshot().failedEdits, [messageId]: edit } }),
    clearReviewSuggestion: (tabId: string) => setSuggestion(tabId, undefined),
    rejectReviewSuggestion(tabId: string) {
      const edits = editsOf(state.snapshot().reviewSuggestions[tabId]);
      const tab = findTab(tabId);
      clearCanvasEditRuntimeState(tabId);
      setSuggestion(tabId, undefined);
      if (tab && edits.length > 0) apply({ type: 'MARK_TAB', tabId, marks: withHandled(tab, edits) });
    },
    /** Removes what deleted replies have suggested: their next version would be added to it. */
    withdrawSuggestions(replyIds: string[]) {
      // The id of a plan's step contains its reply's id. Delivered documents have no `edit`, and stay.
      const isDeleted = ({ edit, sourceMessageId }: CanvasReviewSuggestion) =>
        edit !== undefined && replyIds.some((id) => sourceMessageId?.includes(id));
      for (const [tabId, suggestion] of Object.entries(state.snapshot().reviewSuggestions))
        setSuggestion(tabId, withoutLatest(suggestion, isDeleted));
    },

    setDefaultContextIds: (defaultContextIds: ContextId[]) => change({ defaultContextIds }),
    setDefaultMeetingIds: (defaultMeetingIds: string[]) => change({ defaultMeetingIds }),

    reviewConflict: () => sync()?.reviewConflict(),
    saveNow: async () => (await sync()?.saveNow()) ?? false,
    /** Stops saving the canvas of a chat that was deleted. */
    abandon(chatId: string) {
      if (chatId === state.snapshot().chatId) sync()?.abandon();
    },
    /** Returns whether the service had a newer draft. */
    refresh: async () => (await sync()?.refresh()) ?? false,
    /**
     * Shows a version that the service has restored. `backedUp` has become a version, too. Other tabs are merged,
     * because they may have been edited since.
     */
    showRestored(draft: CanvasServerDraft, tabId: string, backedUp: CanvasTab | null) {
      const tab = draft.workspace.tabs.find(({ id }) => id === tabId);
      for (const version of [backedUp, tab]) if (version) sync()?.versions.markSaved(version);
      if (tab) apply({ type: 'REPLACE_TAB', tab: { ...tab, isRewritten: false } });
      sync()?.merge(draft);
    },
  };
}
