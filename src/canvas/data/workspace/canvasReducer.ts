import type { DocumentChange } from '@/chat/data/turns/documentChanges';
import {
  type CanvasArtifact,
  type CanvasTab,
  findMatchingTab,
  isRestorable,
  isStableArtifactId,
  mergeOpenedArtifact,
  withoutMatchingTabs,
} from './canvasTabs';
import {
  activeTabOf,
  type CanvasWorkspace,
  MAX_CANVAS_TABS,
  MAX_CLOSED_TABS,
  withoutDeletedDocuments,
} from './canvasWorkspace';

export type CanvasViewMode = 'preview' | 'code' | 'split';

export type CanvasWorkspaceState = { workspace: CanvasWorkspace; viewMode: CanvasViewMode };

export type CanvasAction =
  | { type: 'DOCUMENT_CHANGE'; change: DocumentChange }
  | { type: 'OPEN_ARTIFACT'; artifact: CanvasArtifact }
  | { type: 'CLOSE_TAB' | 'RESTORE_CLOSED_TAB' | 'SWITCH_TAB'; tabId: string }
  | { type: 'UPDATE_CODE'; tabId: string; code: string }
  | { type: 'SET_VIEW_MODE'; mode: CanvasViewMode }
  | { type: 'TOGGLE_MAXIMIZED' | 'OPEN' | 'CLOSE' }
  | { type: 'SET_WORKSPACE'; workspace: CanvasWorkspace };

export function canvasReducer(state: CanvasWorkspaceState, action: CanvasAction): CanvasWorkspaceState {
  const { workspace, viewMode } = state;
  const change = (fields: Partial<CanvasWorkspace>) => ({ workspace: { ...workspace, ...fields }, viewMode });

  switch (action.type) {
    case 'DOCUMENT_CHANGE': {
      const { ids, action: event } = action.change;
      const known = workspace.deletedDocumentIds ?? [];
      const deleted =
        event === 'deleted' ? [...new Set([...known, ...ids])] : known.filter((id) => !ids.includes(id));
      return change(withoutDeletedDocuments(workspace, deleted));
    }
    case 'OPEN_ARTIFACT':
      if (workspace.deletedDocumentIds?.includes(action.artifact.id)) return state;
      return inDefaultView(openArtifact(workspace, action.artifact));
    case 'CLOSE_TAB':
      return change(closeTab(workspace, action.tabId));
    case 'RESTORE_CLOSED_TAB': {
      const tab = workspace.closedTabs.find(({ id }) => id === action.tabId);
      return tab && isRestorable(tab) ? inDefaultView(restoreTab(workspace, tab)) : state;
    }
    case 'SWITCH_TAB':
      if (!workspace.tabs.some(({ id }) => id === action.tabId)) return state;
      return inDefaultView({ ...workspace, activeTabId: action.tabId });
    case 'UPDATE_CODE': {
      // The hosted site no longer shows what the tab holds.
      const edit = { code: action.code, updatedAt: new Date().toISOString(), previewUrl: null };
      return change({
        tabs: workspace.tabs.map((tab) => (tab.id === action.tabId ? { ...tab, ...edit } : tab)),
      });
    }
    case 'SET_VIEW_MODE':
      return { workspace, viewMode: action.mode };
    case 'TOGGLE_MAXIMIZED':
      return change({ isMaximized: !workspace.isMaximized });
    case 'OPEN':
    case 'CLOSE':
      return change({ isOpen: action.type === 'OPEN' });
    case 'SET_WORKSPACE':
      return inDefaultView(action.workspace);
  }
}

const inDefaultView = (workspace: CanvasWorkspace): CanvasWorkspaceState => ({
  workspace,
  viewMode: activeTabOf(workspace)?.type === 'code' ? 'code' : 'preview',
});

/** The oldest tab makes room, and isn't kept among the closed ones. */
const withLastTab = (tabs: CanvasTab[], { archivedReason: _, ...tab }: CanvasTab) => [
  ...tabs.slice(1 - MAX_CANVAS_TABS),
  tab,
];

const withoutId = (tabs: CanvasTab[], tabId: string) => tabs.filter(({ id }) => id !== tabId);

function openArtifact(workspace: CanvasWorkspace, artifact: CanvasArtifact): CanvasWorkspace {
  const open = findMatchingTab(workspace.tabs, artifact);
  if (open) {
    const tabs = workspace.tabs.map((tab) => (tab === open ? mergeOpenedArtifact(tab, artifact) : tab));
    const closedTabs = withoutMatchingTabs(workspace.closedTabs, open);
    return { ...workspace, tabs, closedTabs, activeTabId: open.id, isOpen: true };
  }

  const closed = findMatchingTab(workspace.closedTabs, artifact);
  const tab = closed
    ? mergeOpenedArtifact(closed, artifact)
    : { ...artifact, updatedAt: artifact.updatedAt ?? new Date().toISOString() };
  return {
    ...workspace,
    tabs: withLastTab(withoutMatchingTabs(workspace.tabs, tab), tab),
    closedTabs: withoutId(workspace.closedTabs, tab.id),
    activeTabId: tab.id,
    isOpen: true,
  };
}

function restoreTab(workspace: CanvasWorkspace, tab: CanvasTab): CanvasWorkspace {
  const isOpenAlready = workspace.tabs.some(({ id }) => id === tab.id);
  return {
    ...workspace,
    tabs: isOpenAlready ? workspace.tabs : withLastTab(workspace.tabs, tab),
    closedTabs: withoutId(workspace.closedTabs, tab.id),
    activeTabId: tab.id,
    isOpen: true,
  };
}

function closeTab(workspace: CanvasWorkspace, tabId: string): Partial<CanvasWorkspace> {
  const tab = workspace.tabs.find(({ id }) => id === tabId);
  const tabs = withoutId(workspace.tabs, tabId);
  const isOpen = workspace.isOpen && tabs.length > 0;
  if (!tab) return { isOpen };

  const messageId = isStableArtifactId(tabId) ? undefined : tab.messageId;
  const earlier = withoutId(workspace.closedTabs, tabId).filter(
    (other) => !messageId || other.messageId !== messageId,
  );
  return {
    tabs,
    closedTabs: [{ ...tab, archivedReason: 'user_closed' as const }, ...earlier].slice(0, MAX_CLOSED_TABS),
    activeTabId: workspace.activeTabId === tabId ? (tabs.at(-1)?.id ?? null) : workspace.activeTabId,
    isOpen,
  };
}
