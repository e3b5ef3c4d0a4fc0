import { digest } from '../textDigest';
import { closeTab, withTab } from './canvasReducer';
import { type CanvasTab, isEdited, isRestorable, isSameCanvasTab } from './canvasTabs';
import type { CanvasWorkspace } from './canvasWorkspace';

export const allTabs = ({ tabs, closedTabs }: CanvasWorkspace) => [...tabs, ...closedTabs];

const contentOf = (workspace: CanvasWorkspace) =>
  JSON.stringify([workspace.tabs, workspace.closedTabs, workspace.deletedDocumentIds ?? []]);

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

/** What this device knows of the texts on the service, each by its fingerprint. */
export type KnownTexts = {
  /** Those that the service was last seen to hold. */
  held: string[];
  /** Those that were sent since, and of which no answer tells whether they arrived. */
  sent: string[];
};

export const fingerprint = ({ id, code }: CanvasTab) => digest(`${id}\n${code}`);
export const fingerprintsOf = (workspace: CanvasWorkspace) => allTabs(workspace).map(fingerprint);

const holds = (workspace: CanvasWorkspace, tab: CanvasTab) =>
  allTabs(workspace).some((other) => isSameCanvasTab(other, tab) && other.code === tab.code);

/** How a draft of the service and this device's workspace go together. */
type Comparison = {
  /** The tabs made or edited here whose text the service doesn't hold. */
  edited: CanvasTab[];
  /** Nobody else has changed anything. */
  isOursAlone: boolean;
  /** The user has written into one document here and elsewhere. */
  isDisputed: boolean;
};

export function compareWorkspaces(
  server: CanvasWorkspace,
  local: CanvasWorkspace,
  { held, sent }: KnownTexts,
): Comparison {
  const deleted = server.deletedDocumentIds ?? [];
  const foreign = allTabs(server).filter(
    (tab) => ![...held, ...sent].includes(fingerprint(tab)) && !holds(local, tab),
  );
  const writtenElsewhere = (tab: CanvasTab) =>
    foreign.some((other) => isSameCanvasTab(tab, other) && isEdited(other));
  /** The service has a text of this device's own for it, sent before. */
  const isOvertaken = (tab: CanvasTab) =>
    allTabs(server).some((other) => isSameCanvasTab(tab, other) && !foreign.includes(other));
  const edited = allTabs(local).filter(
    (tab) =>
      !deleted.includes(tab.id) &&
      isRestorable(tab) &&
      !holds(server, tab) &&
      (isOvertaken(tab) || !held.includes(fingerprint(tab))) &&
      (isEdited(tab) || !writtenElsewhere(tab)),
  );
  return {
    edited,
    isOursAlone: foreign.length === 0 && deleted.every((id) => local.deletedDocumentIds?.includes(id)),
    isDisputed: edited.some(writtenElsewhere),
  };
}

/** The service's documents with what was edited here on top. */
export function mergeWorkspaces(server: CanvasWorkspace, local: CanvasWorkspace, edited: CanvasTab[]) {
  const laidOut = preserveCanvasLayout(server, local);
  let merged = laidOut;
  for (const tab of edited) {
    const id = allTabs(merged).find((other) => isSameCanvasTab(other, tab))?.id ?? tab.id;
    merged = withTab(merged, { ...tab, id });
    if (!local.tabs.includes(tab)) merged = { ...merged, ...closeTab(merged, id) };
  }
  const { activeTabId, isOpen } = merged.tabs.some(({ id }) => id === local.activeTabId) ? local : merged;
  return { ...merged, activeTabId, isOpen };
}

/** The tabs with words of the user that would stand nowhere afterwards. */
export const findLostTabs = (before: CanvasWorkspace, after: CanvasWorkspace) =>
  allTabs(before).filter(
    (tab) => isRestorable(tab) && !allTabs(after).some(({ code }) => code === tab.code) && isEdited(tab),
  );
