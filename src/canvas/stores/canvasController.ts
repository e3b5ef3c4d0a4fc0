import { getCanvasSurfaceCopy } from '@/canvas/copy/canvasSurface.copy';
import type { CanvasReviewSuggestion, UnmadeEdit } from '@/canvas/data/edits/canvasUpdate';
import {
  applyCanvasRuntimeCodeUpdate,
  type CanvasCodeUpdateMeta,
  clearCanvasEditRuntimeState,
} from '@/canvas/data/edits/editRuntime';
import { meetOpenedText } from '@/canvas/data/edits/meetOpenedText';
import { mayOpen, type Occasion } from '@/canvas/data/replies/mayOpen';
import type { CanvasServerDraft } from '@/canvas/data/workspace/canvasDrafts';
import {
  type CanvasAction,
  type CanvasViewMode,
  canvasReducer,
  isPageInUse,
  type PageUse,
} from '@/canvas/data/workspace/canvasReducer';
import { type CanvasArtifact, type CanvasTab, findMatchingTab } from '@/canvas/data/workspace/canvasTabs';
import { reachableTabs } from '@/canvas/data/workspace/canvasWorkspace';
import { currentCopy } from '@/i18n/copy';
import type { ContextId } from '@/services/ids';
import { digest } from '@/services/textDigest';
import type { DocumentChange } from '@/turns/data/documentChanges';
import { askToDiscard } from '@/ui/dialog/askToDiscard';
import { createChatWorkspace, type Rewrite } from './chatWorkspace';

export type CanvasController = ReturnType<typeof createCanvasController>;

/**
 * The canvas of whichever chat `showChat` names. Its operations never change; what changes is in `state`.
 * No words of the user are lost by any of them: each text stays in a tab, a closed tab or a version.
 */
export function createCanvasController() {
  const { state, change, apply, whenLoaded, sync, showChat, forget, loaded } = createChatWorkspace();
  const findTab = (tabId: string) => state.snapshot().workspace.tabs.find(({ id }) => id === tabId);

  /** What was written into a page goes with it: its user is asked before. */
  function leavePage(leave: () => void) {
    const { pageUse } = state.snapshot();
    if (pageUse === 'written')
      askToDiscard(leave, { message: currentCopy(getCanvasSurfaceCopy).writtenIsGone });
    else leave();
  }
  const dispatch = (action: CanvasAction) =>
    whenLoaded(() => {
      const isPageGone = canvasReducer(state.snapshot(), action).pageUse === 'none';
      if (isPageGone) leavePage(() => apply(action));
      else apply(action);
    });

  const setSuggestion = (tabId: string, suggestion?: CanvasReviewSuggestion) =>
    change({ reviewSuggestions: { ...state.snapshot().reviewSuggestions, [tabId]: suggestion } });

  const setRewrites = (tabId: string, rewrites: Rewrite[]) =>
    change({ rewrites: { ...state.snapshot().rewrites, [tabId]: rewrites } });

  const sourcesOf = (messageId?: string | null) => state.snapshot().sources[messageId ?? ''];

  function openArtifact(opened: CanvasArtifact, occasion?: Occasion) {
    const tab = findMatchingTab(reachableTabs(state.snapshot().workspace), opened);
    const { artifact, suggestion } = meetOpenedText(opened, tab, isPageInUse(state.snapshot(), tab?.id));
    const type = occasion && !mayOpen(opened, occasion) ? 'PUT_ASIDE' : 'OPEN_ARTIFACT';
    const takenBeside = occasion?.sources ?? sourcesOf(opened.messageId);
    apply({ type, artifact: { takenBeside, ...artifact } });
    if (suggestion) setSuggestion(suggestion.tabId, suggestion);
  }

  return {
    state,
    showChat,
    forget,
    loaded,

    /**
     * The one way to open a text, whoever made it. Where its tab holds words of the user, those stay: the new
     * text is brought together with them, or waits for review. Where no press has asked for it, its `occasion` tells
     * whether it shows, or waits for one in its reply.
     */
    openArtifact: (artifact: CanvasArtifact, occasion?: Occasion) =>
      whenLoaded(() => openArtifact(artifact, occasion)),
    closeTab: (tabId: string) => dispatch({ type: 'CLOSE_TAB', tabId }),
    restoreClosedTab: (tabId: string) => dispatch({ type: 'RESTORE_CLOSED_TAB', tabId }),
    switchTab: (tabId: string) => dispatch({ type: 'SWITCH_TAB', tabId }),
    /** For a document with something new: it comes up, unless the user is writing in another one. */
    presentTab: (tabId: string) => dispatch({ type: 'PRESENT_TAB', tabId }),
    setViewMode: (mode: CanvasViewMode) => dispatch({ type: 'SET_VIEW_MODE', mode }),
    toggleEditing: () => dispatch({ type: 'TOGGLE_EDITING' }),
    notePageUse: (pageUse: PageUse) => whenLoaded(() => apply({ type: 'USE_PAGE', pageUse })),
    leavePage,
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
      const takenBeside = sourcesOf(sourceMessageId);
      if (takenBeside) apply({ type: 'MARK_TAB', tabId, marks: { takenBeside } });
      const tab = findTab(tabId);
      if (!before || !tab) return;
      if (sourceMessageId) sync()?.versions.noteReply(tab, sourceMessageId);
      else sync()?.versions.noteTyping(before, tab);
      if (!isWhole) return;
      setRewrites(tabId, [{ before, code }, ...(state.snapshot().rewrites[tabId] ?? [])]);
      // The text before is to be in the history as soon as somebody looks for it there.
      void sync()?.saveNow();
    },

    /** Brings back the text before a whole new one. That one becomes a version. */
    undoRewrite(tabId: string) {
      const [latest, ...earlier] = state.snapshot().rewrites[tabId] ?? [];
      if (!latest) return;
      clearCanvasEditRuntimeState(tabId);
      apply({ type: 'RENEW_TAB', tab: latest.before });
      setRewrites(tabId, earlier);
    },
    putRewriteAway: (tabId: string) => apply({ type: 'MARK_TAB', tabId, marks: { isRewritten: false } }),

    /** Which pages were made from a document, and who may open them. */
    notePublishedPages: (artifact: CanvasArtifact) =>
      dispatch({ type: 'LEARN_PUBLISHED_PAGES', tab: artifact }),

    queueReviewSuggestion: (suggestion: CanvasReviewSuggestion) =>
      setSuggestion(suggestion.tabId, suggestion),
    noteSources: (messageId: string, sources?: string) =>
      change({ sources: { ...state.snapshot().sources, [messageId]: sources } }),
    noteUnmadeEdit: (messageId: string, edit?: UnmadeEdit) =>
      change({ unmadeEdits: { ...state.snapshot().unmadeEdits, [messageId]: edit } }),
    clearReviewSuggestion: (tabId: string) => setSuggestion(tabId, undefined),
    refuseReviewSuggestion(tabId: string) {
      const handledEdit = state.snapshot().reviewSuggestions[tabId]?.edit;
      clearCanvasEditRuntimeState(tabId);
      setSuggestion(tabId, undefined);
      if (handledEdit) apply({ type: 'MARK_TAB', tabId, marks: { handledEdit } });
    },

    setDefaultContextIds: (defaultContextIds: ContextId[]) => change({ defaultContextIds }),
    setDefaultMeetingIds: (defaultMeetingIds: string[]) => change({ defaultMeetingIds }),

    reviewConflict: () => sync()?.reviewConflict(),
    /** Whether the service holds everything afterwards. */
    saveNow: async () => (await sync()?.saveNow()) ?? false,
    /** Sends no more of this chat, which is gone. */
    abandon(chatId: string) {
      if (chatId === state.snapshot().chatId) sync()?.abandon();
    },
    /** Takes over what the service holds by now. True when that is something else. */
    refresh: async () => (await sync()?.refresh()) ?? false,
    /** A version that the service has restored in its draft. Other tabs may have been edited since. */
    takeRestored(draft: CanvasServerDraft, tabId: string, backedUp: CanvasTab | null) {
      const tab = draft.workspace.tabs.find(({ id }) => id === tabId);
      for (const version of [backedUp, tab]) if (version) sync()?.versions.noteMade(version);
      if (tab) apply({ type: 'RENEW_TAB', tab: { ...tab, isRewritten: false } });
      sync()?.meet(draft);
    },
  };
}
