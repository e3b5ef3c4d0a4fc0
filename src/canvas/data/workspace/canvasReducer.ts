import { digest } from '@/services/textDigest';
import type { DocumentChange } from '@/turns/data/documentChanges';
import type { ArtifactType } from '../artifactType';
import {
  type CanvasArtifact,
  type CanvasTab,
  closed,
  findMatchingTab,
  isRestorable,
  mergeOpenedArtifact,
  recreateDocument,
  withHandled,
  withoutMatchingTabs,
  withPublishedPages,
} from './canvasTabs';
import {
  activeTabOf,
  addPublishedPages,
  type CanvasWorkspace,
  createEmptyCanvasWorkspace,
  deleteDocuments,
  limitClosedTabs,
  MAX_CANVAS_TABS,
} from './canvasWorkspace';

// The state of a chat's canvas: its tabs, which of them is on screen, and in which view.

export type CanvasViewMode = 'preview' | 'code' | 'split';

/** What the user has done in the page on screen: nothing, focused it, filled in fields, or written text. */
export type PageUse = (typeof PAGE_USES)[number];
export const PAGE_USES = ['none', 'entered', 'filledIn', 'written'] as const;

export type CanvasWorkspaceState = {
  workspace: CanvasWorkspace;
  viewMode: CanvasViewMode;
  /**
   * Set from a press on "Edit" until "Done", or until the canvas shows another document or opens again. When it closes,
   * this stays, as browsers still show the editor while the canvas slides out.
   */
  editing: { modeBefore: CanvasViewMode } | null;
  pageUse: PageUse;
  /** The document's old code, if another device has changed it. The page shows this until the user has left it. */
  pageCode: string | null;
  /** Increases whenever another document is shown. */
  viewKey: number;
  /** Tabs that should have come to the front while the user was using another one. */
  newTabIds: string[];
};

export const emptyCanvasState: CanvasWorkspaceState = {
  workspace: createEmptyCanvasWorkspace(),
  viewMode: 'preview',
  editing: null,
  pageUse: 'none',
  pageCode: null,
  viewKey: 0,
  newTabIds: [],
};

type WorkspaceAction =
  | { type: 'DOCUMENT_CHANGE'; change: DocumentChange }
  | { type: 'OPEN_ARTIFACT'; artifact: CanvasArtifact }
  | { type: 'CLOSE_TAB' | 'RESTORE_CLOSED_TAB' | 'SWITCH_TAB' | 'PRESENT_TAB'; tabId: string }
  | { type: 'UPDATE_CODE'; tabId: string; code: string; handledEdits?: string[]; given?: string }
  | { type: 'MARK_TAB'; tabId: string; marks: Partial<CanvasTab> }
  | { type: 'ADD_TAB' | 'REPLACE_TAB' | 'ADD_PUBLISHED_PAGES'; tab: CanvasTab }
  | { type: 'TOGGLE_MAXIMIZED' | 'OPEN' | 'CLOSE' }
  | { type: 'SET_WORKSPACE'; workspace: CanvasWorkspace };

export type CanvasAction =
  | WorkspaceAction
  | { type: 'SET_VIEW_MODE'; mode: CanvasViewMode }
  | { type: 'TOGGLE_EDITING' }
  | { type: 'USE_PAGE'; pageUse: PageUse };

/** Only these presses of the user may replace or close the document in use. */
const USER_ACTIONS: CanvasAction['type'][] = ['CLOSE_TAB', 'RESTORE_CLOSED_TAB', 'SWITCH_TAB', 'CLOSE'];

/** These show a document in the default view of its type, even if it is already on screen. */
const RESETS_VIEW: CanvasAction['type'][] = ['OPEN_ARTIFACT', 'RESTORE_CLOSED_TAB', 'SWITCH_TAB', 'ADD_TAB'];

/**
 * While the user edits a document or uses its page, it stays on screen. The tab that should have replaced it is marked
 * as new.
 */
export function canvasReducer(state: CanvasWorkspaceState, action: CanvasAction): CanvasWorkspaceState {
  const { viewMode, editing, viewKey } = state;
  if (action.type === 'SET_VIEW_MODE') return withView(state, action.mode);
  if (action.type === 'USE_PAGE') return withPageUse(state, action.pageUse);
  if (action.type === 'TOGGLE_EDITING')
    return editing
      ? { ...withView(state, editing.modeBefore), editing: null }
      : { ...withView(state, 'code'), editing: { modeBefore: viewMode } };

  const requested = changeWorkspace(state.workspace, action);
  if (requested === state.workspace) return state;
  const inUse = USER_ACTIONS.includes(action.type) ? null : tabInUse(state);
  const workspace = inUse ? keepOnScreen(requested, inUse) : requested;
  const active = activeTabOf(workspace);
  const stays = inUse !== null || workspace.activeTabId === state.workspace.activeTabId;
  const isSameView = stays && workspace.isOpen === state.workspace.isOpen;
  const isOpening = workspace.isOpen && !state.workspace.isOpen;
  const hasWaitingTab = inUse !== null && requested.tabs.some(({ id }) => id === workspace.activeTabId);
  const newTabIds = hasWaitingTab ? [...state.newTabIds, requested.activeTabId] : state.newTabIds;
  const next = {
    workspace,
    viewMode:
      inUse || (stays && !RESETS_VIEW.includes(action.type))
        ? (isOpening && editing?.modeBefore) || viewMode
        : defaultViewMode(active?.type),
    editing: stays && !isOpening ? editing : null,
    pageCode: pageCodeAfter(state, action, active),
    viewKey: stays ? viewKey : viewKey + 1,
    newTabIds: workspace.tabs.map(({ id }) => id).filter((id) => id !== active?.id && newTabIds.includes(id)),
  };
  return withPageUse(next, isSameView ? state.pageUse : 'none');
}

const withPageUse = (
  state: Omit<CanvasWorkspaceState, 'pageUse'>,
  pageUse: PageUse,
): CanvasWorkspaceState => ({ ...state, pageUse, pageCode: pageUse === 'none' ? null : state.pageCode });

/** Changes on this device show in the page at once. */
function pageCodeAfter(
  { workspace, pageCode }: CanvasWorkspaceState,
  action: CanvasAction,
  active: CanvasTab | null,
) {
  const before = activeTabOf(workspace)?.code;
  if (before === undefined || before === active?.code) return pageCode;
  return action.type === 'SET_WORKSPACE' ? (pageCode ?? before) : null;
}

/** The code view has no page, so this resets `pageUse`. */
const withView = (state: CanvasWorkspaceState, viewMode: CanvasViewMode) =>
  withPageUse({ ...state, viewMode }, viewMode === 'code' ? 'none' : state.pageUse);

const defaultViewMode = (type?: ArtifactType): CanvasViewMode => (type === 'code' ? 'code' : 'preview');

const tabInUse = ({ workspace, viewMode, editing, pageUse }: CanvasWorkspaceState) =>
  workspace.isOpen && (editing || viewMode === 'split' || pageUse !== 'none') ? activeTabOf(workspace) : null;

export const isPageInUse = ({ workspace, pageUse }: CanvasWorkspaceState, tabId?: string) =>
  pageUse !== 'none' && tabId === workspace.activeTabId;

/** Keeps the document in use on screen, even if it was closed or deleted elsewhere. */
function keepOnScreen(workspace: CanvasWorkspace, inUse: CanvasTab): CanvasWorkspace {
  const open = findMatchingTab(workspace.tabs, inUse);
  if (open) return { ...workspace, activeTabId: open.id, isOpen: true };
  const isDeleted = workspace.deletedDocumentIds?.includes(inUse.id);
  const tab = isDeleted ? recreateDocument(inUse) : inUse;
  return withTab(workspace, findMatchingTab(workspace.closedTabs, tab) ?? tab);
}

/** Applies an action to the tabs, even if one of them is in use. */
function changeWorkspace(workspace: CanvasWorkspace, action: WorkspaceAction): CanvasWorkspace {
  const change = (fields: Partial<CanvasWorkspace>) => ({ ...workspace, ...fields });

  switch (action.type) {
    case 'DOCUMENT_CHANGE': {
      const { ids, action: event } = action.change;
      const knownDeletions = workspace.deletedDocumentIds ?? [];
      const deleted =
        event === 'deleted'
          ? [...new Set([...knownDeletions, ...ids])]
          : knownDeletions.filter((id) => !ids.includes(id));
      return deleteDocuments(workspace, deleted);
    }
    case 'OPEN_ARTIFACT':
      if (workspace.deletedDocumentIds?.includes(action.artifact.id)) return workspace;
      return openArtifact(workspace, action.artifact);
    case 'CLOSE_TAB':
      return change(closeTab(workspace, action.tabId));
    case 'RESTORE_CLOSED_TAB': {
      const tab = [...workspace.tabs, ...workspace.closedTabs].find(({ id }) => id === action.tabId);
      return tab && isRestorable(tab) ? withTab(workspace, tab) : workspace;
    }
    case 'SWITCH_TAB':
      return hasTab(workspace, action.tabId) ? change({ activeTabId: action.tabId }) : workspace;
    case 'PRESENT_TAB':
      return change({ isOpen: true, ...(hasTab(workspace, action.tabId) && { activeTabId: action.tabId }) });
    case 'UPDATE_CODE': {
      const { code, tabId } = action;
      return change(
        changeTab(workspace, tabId, (tab) => ({
          ...tab,
          code,
          given: action.given ?? tab.given,
          ...withHandled(tab, action.handledEdits ?? []),
          isRewritten: action.given !== undefined || tab.isRewritten,
          updatedAt: new Date().toISOString(),
          // The hosted site still shows the old text.
          previewUrl: null,
        })),
      );
    }
    case 'MARK_TAB':
      return change(changeTab(workspace, action.tabId, (tab) => ({ ...tab, ...action.marks })));
    case 'REPLACE_TAB':
      // Doesn't bring an open tab to the front, as the user may be in another one by now. It keeps their decisions
      // about edits.
      return hasTab(workspace, action.tab.id)
        ? change(
            changeTab(workspace, action.tab.id, (tab) => ({
              ...withPublishedPages(action.tab, tab),
              handledEdit: tab.handledEdit ?? action.tab.handledEdit,
              handledEdits: tab.handledEdits ?? action.tab.handledEdits,
            })),
          )
        : withTab(workspace, action.tab);
    case 'ADD_TAB':
      return withTab(workspace, action.tab);
    case 'ADD_PUBLISHED_PAGES':
      return addPublishedPages(workspace, [action.tab]);
    case 'TOGGLE_MAXIMIZED':
      return change({ isMaximized: !workspace.isMaximized });
    case 'OPEN':
    case 'CLOSE':
      return change({ isOpen: action.type === 'OPEN' });
    case 'SET_WORKSPACE':
      return action.workspace;
  }
}

const hasTab = ({ tabs }: CanvasWorkspace, tabId: string) => tabs.some(({ id }) => id === tabId);

const changeTab = ({ tabs }: CanvasWorkspace, tabId: string, edit: (tab: CanvasTab) => CanvasTab) => ({
  tabs: tabs.map((tab) => (tab.id === tabId ? edit(tab) : tab)),
});

/** Opens and shows a tab, in place of the open one with the same id, or else as the last one. */
export function withTab(
  workspace: CanvasWorkspace,
  { archivedReason: _, ...tab }: CanvasTab,
): CanvasWorkspace {
  const closedTabs = withoutId(workspace.closedTabs, tab.id);
  const shown = { ...workspace, activeTabId: tab.id, isOpen: true };
  if (workspace.tabs.some(({ id }) => id === tab.id))
    return { ...shown, ...changeTab(workspace, tab.id, () => tab), closedTabs };

  // Closes the oldest tabs if there are too many.
  const others = withoutMatchingTabs(workspace.tabs, tab);
  const dropped = others.slice(0, 1 - MAX_CANVAS_TABS);
  return {
    ...shown,
    tabs: [...others.slice(dropped.length), tab],
    closedTabs: limitClosedTabs([...dropped.map(closed), ...closedTabs]),
  };
}

const withoutId = (tabs: CanvasTab[], tabId: string) => tabs.filter(({ id }) => id !== tabId);

function openArtifact(workspace: CanvasWorkspace, artifact: CanvasArtifact): CanvasWorkspace {
  const open = findMatchingTab(workspace.tabs, artifact);
  if (open) {
    const tabs = workspace.tabs.map((tab) => (tab === open ? mergeOpenedArtifact(tab, artifact) : tab));
    const closedTabs = withoutMatchingTabs(workspace.closedTabs, open);
    return { ...workspace, tabs, closedTabs, activeTabId: open.id, isOpen: true };
  }

  const earlier = findMatchingTab(workspace.closedTabs, artifact);
  return withTab(
    workspace,
    earlier
      ? mergeOpenedArtifact(earlier, artifact)
      : {
          ...artifact,
          given: artifact.given ?? digest(artifact.code),
          updatedAt: artifact.updatedAt ?? new Date().toISOString(),
        },
  );
}

export function closeTab(workspace: CanvasWorkspace, tabId: string): Partial<CanvasWorkspace> {
  const tab = workspace.tabs.find(({ id }) => id === tabId);
  const tabs = withoutId(workspace.tabs, tabId);
  const isOpen = workspace.isOpen && tabs.length > 0;
  if (!tab) return { isOpen };

  return {
    tabs,
    closedTabs: limitClosedTabs([closed(tab), ...withoutMatchingTabs(workspace.closedTabs, tab)]),
    activeTabId: workspace.activeTabId === tabId ? (tabs.at(-1)?.id ?? null) : workspace.activeTabId,
    isOpen,
  };
}
