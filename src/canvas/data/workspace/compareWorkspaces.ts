import { type CanvasTab, isRestorable, isSameCanvasTab } from './canvasTabs';
import type { CanvasWorkspace } from './canvasWorkspace';

const contentOf = ({ tabs, closedTabs, deletedDocumentIds = [] }: CanvasWorkspace) =>
  JSON.stringify([tabs, closedTabs, deletedDocumentIds]);

/** Layout is which tab is active, and whether the panel is open or maximized. */
export const isLayoutOnlyChange = (baseline: CanvasWorkspace | undefined, next: CanvasWorkspace) =>
  baseline !== undefined && contentOf(baseline) === contentOf(next);

/** The service's documents, laid out as the user has them on this device. */
export function preserveCanvasLayout(server: CanvasWorkspace, local: CanvasWorkspace): CanvasWorkspace {
  const isClosedHere = ({ id }: CanvasTab) =>
    local.closedTabs.some((tab) => tab.id === id && tab.archivedReason === 'user_closed');
  const tabs = server.tabs.filter((tab) => !isClosedHere(tab));
  const closed = server.tabs.filter(isClosedHere);
  return {
    ...server,
    tabs,
    closedTabs: [
      ...closed.map((tab): CanvasTab => ({ ...tab, archivedReason: 'user_closed' })),
      ...server.closedTabs.filter((tab) => !closed.some(({ id }) => id === tab.id)),
    ],
    activeTabId: (tabs.find(({ id }) => id === local.activeTabId) ?? tabs[0])?.id ?? null,
    isOpen: local.isOpen && tabs.length > 0,
    isMaximized: local.isMaximized,
  };
}

const allTabs = (workspace?: CanvasWorkspace) =>
  workspace ? [...workspace.tabs, ...workspace.closedTabs] : [];

const holds = (workspace: CanvasWorkspace | undefined, tab: CanvasTab) =>
  allTabs(workspace).some((other) => isSameCanvasTab(other, tab) && other.code === tab.code);

/** The tabs made or edited on this device since `baseline` whose text the service doesn't hold. */
export const findUnsyncedLocalTabs = (
  server: CanvasWorkspace,
  local: CanvasWorkspace,
  baseline?: CanvasWorkspace,
) =>
  allTabs(local).filter(
    (tab) =>
      !server.deletedDocumentIds?.includes(tab.id) &&
      isRestorable(tab) &&
      !holds(server, tab) &&
      !holds(baseline, tab),
  );
