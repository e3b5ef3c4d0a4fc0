/**
 * Filters the open and the closed tabs by the deleted ids, then derives the active tab and the
 * open state from what remains. The given workspace stays unchanged.
 */
type Tab = { id: string };

type Workspace = {
  tabs: Tab[];
  closedTabs?: Tab[];
  activeTabId: string | null;
  isOpen: boolean;
  deletedDocumentIds?: string[];
};

/** The workspace without the tabs of documents that are gone; it remembers their ids. */
export function withoutDeletedDocuments<Canvas extends Workspace>(
  workspace: Canvas,
  deletedIds: string[],
): Canvas {
  const remains = ({ id }: Tab) => !deletedIds.includes(id);
  const tabs = workspace.tabs.filter(remains);
  const closedTabs = (workspace.closedTabs ?? []).filter(remains);
  // Also false if no tab was active before, so the last open tab then becomes active even when
  // nothing was deleted.
  const isActiveOpen = tabs.some(({ id }) => id === workspace.activeTabId);

  // The spread comes first, so fields that only `Canvas` has survive. A canvas that was closed
  // stays closed, whatever tabs remain.
  return {
    ...workspace,
    tabs,
    closedTabs,
    activeTabId: isActiveOpen ? workspace.activeTabId : (tabs.at(-1)?.id ?? null),
    isOpen: workspace.isOpen && tabs.length + closedTabs.length > 0,
    deletedDocumentIds: deletedIds.length > 0 ? [...deletedIds] : undefined,
  };
}
