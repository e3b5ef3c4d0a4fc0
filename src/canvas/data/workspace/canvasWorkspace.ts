import { asFlag, asRecord, asTexts, isRecord } from '@/services/parse';
import { digest } from '@/services/textDigest';
import {
  type CanvasArtifact,
  type CanvasTab,
  closed,
  dedupeArtifactsByIdentity,
  findMatchingTab,
  harnessProjectTabId,
  isEdited,
  isRestorable,
  isSameCanvasTab,
  isStableArtifactId,
  recreateDocument,
  withPublishedPages,
} from './canvasTabs';
import { readPublishedPages } from './publishedPages';

export const MAX_CANVAS_TABS = 12;
const MAX_CLOSED_TABS = 5;

/** One chat's canvas, as it is stored on the device and on the service. */
export type CanvasWorkspace = {
  /** Oldest first. */
  tabs: CanvasTab[];
  /** Most recently closed first. */
  closedTabs: CanvasTab[];
  activeTabId: string | null;
  isOpen: boolean;
  isMaximized: boolean;
  deletedDocumentIds?: string[];
};

export const createEmptyCanvasWorkspace = (): CanvasWorkspace => ({
  tabs: [],
  closedTabs: [],
  activeTabId: null,
  isOpen: false,
  isMaximized: false,
});

export const activeTabOf = ({ tabs, activeTabId }: CanvasWorkspace) =>
  tabs.find(({ id }) => id === activeTabId) ?? null;

/** Returns the open tabs, then the closed ones that can be reopened. */
export const reachableTabs = ({ tabs, closedTabs }: CanvasWorkspace) => [
  ...tabs,
  ...closedTabs.filter(isRestorable),
];

export function findCanvasTabForMessage(messageId: string, workspace: CanvasWorkspace) {
  const tabs = reachableTabs(workspace);
  return (
    tabs.find((tab) => tab.messageId === messageId) ??
    tabs.find(({ earlierMessageIds }) => earlierMessageIds?.includes(messageId))
  );
}

/** Whether another reply has already opened this text. The user may have closed or edited it since. */
export function isKnownFromOtherReply(artifact: CanvasArtifact, workspace: CanvasWorkspace) {
  const tab = findMatchingTab(reachableTabs(workspace), artifact);
  const isOthers = Boolean(tab?.messageId) && tab?.messageId !== artifact.messageId;
  return isOthers && tab?.given === digest(artifact.code);
}

/** Returns the tab of the chat's own project: the files that the assistant has made in it. */
export const findHarnessProjectArtifact = (chatId: string | null | undefined, workspace: CanvasWorkspace) =>
  chatId ? reachableTabs(workspace).find(({ id }) => id === harnessProjectTabId(chatId)) : undefined;

/**
 * Removes the tabs of deleted documents, even if the user has edited them. `deletedIds` replaces the stored list, so it
 * has to contain earlier deletions, too.
 */
export function withoutDeletedDocuments(workspace: CanvasWorkspace, deletedIds: string[]): CanvasWorkspace {
  const remains = ({ id }: CanvasTab) => !deletedIds.includes(id);
  const tabs = workspace.tabs.filter(remains);
  const closedTabs = workspace.closedTabs.filter(remains);
  const isActiveOpen = tabs.some(({ id }) => id === workspace.activeTabId);

  return {
    ...workspace,
    tabs,
    closedTabs,
    activeTabId: isActiveOpen ? workspace.activeTabId : (tabs.at(-1)?.id ?? null),
    isOpen: workspace.isOpen && tabs.length + closedTabs.length > 0,
    deletedDocumentIds: deletedIds.length > 0 ? [...deletedIds] : undefined,
  };
}

/**
 * Like `withoutDeletedDocuments`, but if the user has edited a document, its text stays as a closed tab with a new id.
 */
export function deleteDocuments(workspace: CanvasWorkspace, deletedIds: string[]): CanvasWorkspace {
  const editedTabs = reachableTabs(workspace)
    .filter((tab) => deletedIds.includes(tab.id) && isEdited(tab))
    .map((tab) => closed(recreateDocument(tab)));
  const remaining = withoutDeletedDocuments(workspace, deletedIds);
  return { ...remaining, closedTabs: limitClosedTabs([...editedTabs, ...remaining.closedTabs]) };
}

/** Drops the oldest tabs, but first unedited ones from a reply, as the reply still contains their text. */
export function limitClosedTabs(closedTabs: CanvasTab[]) {
  const kept = [...closedTabs];
  const isInReply = (tab: CanvasTab) => !isEdited(tab) && !isStableArtifactId(tab.id);
  // Without such a tab, the index is -1, which is the last one.
  while (kept.length > MAX_CLOSED_TABS) kept.splice(kept.findLastIndex(isInReply), 1);
  return kept;
}

/** Adds the pages that were published from other tabs of the same documents. Returns the same object if none is new. */
export function addPublishedPages(workspace: CanvasWorkspace, others: CanvasTab[]): CanvasWorkspace {
  const tabsWithPages = others.filter(({ madePages }) => madePages?.length);
  const addPages = (tab: CanvasTab) =>
    tabsWithPages.reduce((updated, other) => {
      const next = isSameCanvasTab(updated, other) ? withPublishedPages(updated, other) : updated;
      return next.madePages === updated.madePages ? updated : next;
    }, tab);
  return changeTabs(workspace, addPages);
}

/** Returns the same object if no tab changes. */
export function changeTabs(
  workspace: CanvasWorkspace,
  change: (tab: CanvasTab) => CanvasTab,
): CanvasWorkspace {
  const tabs = workspace.tabs.map(change);
  const closedTabs = workspace.closedTabs.map(change);
  const hasChanged = [...tabs, ...closedTabs].some(
    (tab) => !workspace.tabs.includes(tab) && !workspace.closedTabs.includes(tab),
  );
  return hasChanged ? { ...workspace, tabs, closedTabs } : workspace;
}

// Allows unknown fields, because other clients store theirs in the same draft.
const isValidTab = (tab: unknown): tab is CanvasTab =>
  isRecord(tab) &&
  [tab.id, tab.type, tab.title, tab.code].every((field) => typeof field === 'string') &&
  (tab.token === undefined || typeof tab.token === 'string');

export const validTabs = (value: unknown) =>
  (Array.isArray(value) ? value.filter(isValidTab) : []).map((tab) =>
    tab.madePages ? { ...tab, madePages: readPublishedPages(tab.madePages) } : tab,
  );

export function normalizeCanvasWorkspace(value: unknown): CanvasWorkspace {
  const stored = asRecord(value);
  const tabs = dedupeArtifactsByIdentity(validTabs(stored.tabs).slice(-MAX_CANVAS_TABS), MAX_CANVAS_TABS);
  const closedTabs = dedupeArtifactsByIdentity(validTabs(stored.closedTabs), MAX_CLOSED_TABS).filter(
    (closedTab) => !tabs.some((tab) => isSameCanvasTab(closedTab, tab)),
  );
  const workspace = {
    tabs,
    closedTabs,
    activeTabId: typeof stored.activeTabId === 'string' ? stored.activeTabId : null,
    isOpen: asFlag(stored.isOpen),
    isMaximized: asFlag(stored.isMaximized),
  };
  return withoutDeletedDocuments(workspace, asTexts(stored.deletedDocumentIds));
}
