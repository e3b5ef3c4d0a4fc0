import type { DocumentChange } from '@/chat/data/turns/documentChanges';
import { digest } from '../textDigest';
import {
  type CanvasArtifact,
  type CanvasTab,
  findMatchingTab,
  isRestorable,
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
  | { type: 'UPDATE_CODE'; tabId: string; code: string; handledEdit?: string; given?: string }
  | { type: 'REFUSE_EDIT'; tabId: string; handledEdit: string }
  | { type: 'PUT_TAB' | 'RENEW_TAB'; tab: CanvasTab }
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
      const tab = [...workspace.tabs, ...workspace.closedTabs].find(({ id }) => id === action.tabId);
      return tab && isRestorable(tab) ? inDefaultView(withTab(workspace, tab)) : state;
    }
    case 'SWITCH_TAB':
      if (!workspace.tabs.some(({ id }) => id === action.tabId)) return state;
      return inDefaultView({ ...workspace, activeTabId: action.tabId });
    case 'UPDATE_CODE': {
      const { code, tabId } = action;
      return change(
        changeTab(workspace, tabId, (tab) => ({
          ...tab,
          code,
          given: action.given ?? tab.given,
          handledEdit: action.handledEdit ?? tab.handledEdit,
          updatedAt: new Date().toISOString(),
          // The hosted site no longer shows what the tab holds.
          previewUrl: null,
        })),
      );
    }
    case 'REFUSE_EDIT':
      return change(
        changeTab(workspace, action.tabId, (tab) => ({ ...tab, handledEdit: action.handledEdit })),
      );
    case 'RENEW_TAB':
      // In its place: by now the user may be writing in another one.
      if (workspace.tabs.some(({ id }) => id === action.tab.id))
        return change(changeTab(workspace, action.tab.id, () => action.tab));
      return inDefaultView(withTab(workspace, action.tab));
    case 'PUT_TAB':
      return inDefaultView(withTab(workspace, action.tab));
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

const changeTab = ({ tabs }: CanvasWorkspace, tabId: string, edit: (tab: CanvasTab) => CanvasTab) => ({
  tabs: tabs.map((tab) => (tab.id === tabId ? edit(tab) : tab)),
});

const closed = (tab: CanvasTab): CanvasTab => ({ ...tab, archivedReason: 'user_closed' });

/** Shows the tab, with the text that it brings: in the place of its open twin, else as the last one. */
export function withTab(
  workspace: CanvasWorkspace,
  { archivedReason: _, ...tab }: CanvasTab,
): CanvasWorkspace {
  const closedTabs = withoutId(workspace.closedTabs, tab.id);
  const shown = { ...workspace, activeTabId: tab.id, isOpen: true };
  if (workspace.tabs.some(({ id }) => id === tab.id))
    return { ...shown, ...changeTab(workspace, tab.id, () => tab), closedTabs };

  // The oldest tab makes room, and is then the one closed last.
  const others = withoutMatchingTabs(workspace.tabs, tab);
  const dropped = others.slice(0, 1 - MAX_CANVAS_TABS);
  return {
    ...shown,
    tabs: [...others.slice(dropped.length), tab],
    closedTabs: [...dropped.map(closed), ...closedTabs].slice(0, MAX_CLOSED_TABS),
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
    closedTabs: [closed(tab), ...withoutMatchingTabs(workspace.closedTabs, tab)].slice(0, MAX_CLOSED_TABS),
    activeTabId: workspace.activeTabId === tabId ? (tabs.at(-1)?.id ?? null) : workspace.activeTabId,
    isOpen,
  };
}
