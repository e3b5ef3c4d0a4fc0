import { isSameSource } from '../edits/rebase';
import { closeTab, withTab } from './canvasReducer';
import { type CanvasTab, fingerprint, isEdited, isRestorable, isSameCanvasTab, isWanted } from './canvasTabs';
import { type CanvasWorkspace, deleteDocuments, learnPublishedPages } from './canvasWorkspace';
import { placePictures } from './newPictures';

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

export const fingerprintsOf = (workspace: CanvasWorkspace) => allTabs(workspace).map(fingerprint);

/** An older version may still have a picture by the name that it had until it was stored. */
const holds = (workspace: CanvasWorkspace, tab: CanvasTab) =>
  allTabs(workspace).some(
    (other) => isSameCanvasTab(other, tab) && placePictures(other.code) === placePictures(tab.code),
  );

/** What is left of a workspace when it learns which documents have been deleted elsewhere. */
function learnDeletions(
  local: CanvasWorkspace,
  { tabs, closedTabs, deletedDocumentIds = [] }: CanvasWorkspace,
) {
  const known = local.deletedDocumentIds ?? [];
  if (deletedDocumentIds.every((id) => known.includes(id))) return local;
  const left = deleteDocuments(local, [...new Set([...known, ...deletedDocumentIds])]);
  // The device that learned of it first has kept the same texts, and its user may have gone on with them.
  const isKeptElsewhere = ({ id }: CanvasTab) => [...tabs, ...closedTabs].some((tab) => tab.id === id);
  const isNew = ({ id }: CanvasTab) => !allTabs(local).some((tab) => tab.id === id);
  return { ...left, closedTabs: left.closedTabs.filter((tab) => !isNew(tab) || !isKeptElsewhere(tab)) };
}

/** How a draft of the service and this device's workspace go together. */
type Comparison = {
  /** This device's workspace, without what has been deleted elsewhere, and with the pages that were made there. */
  ours: CanvasWorkspace;
  /** The tabs made or edited here whose text the service doesn't hold. */
  edited: CanvasTab[];
  /** Nobody else has changed a text. */
  isOursAlone: boolean;
  /** The user wants one text for a document here, and another one elsewhere. */
  isDisputed: boolean;
};

export function compareWorkspaces(
  server: CanvasWorkspace,
  local: CanvasWorkspace,
  { held, sent }: KnownTexts,
): Comparison {
  const left = learnDeletions(local, server);
  const ours = learnPublishedPages(left, allTabs(server));
  const foreign = allTabs(server).filter(
    (tab) => ![...held, ...sent].includes(fingerprint(tab)) && !holds(ours, tab),
  );
  const wantedElsewhere = (tab: CanvasTab) =>
    foreign.some((other) => isSameCanvasTab(tab, other) && isWanted(other));
  /** The service has a text of this device's own for it, sent before. */
  const isOvertaken = (tab: CanvasTab) =>
    allTabs(server).some((other) => isSameCanvasTab(tab, other) && !foreign.includes(other));
  const edited = allTabs(ours).filter(
    (tab) =>
      isRestorable(tab) &&
      !holds(server, tab) &&
      (isOvertaken(tab) || !held.includes(fingerprint(tab))) &&
      (isWanted(tab) || !wantedElsewhere(tab)),
  );
  return {
    ours,
    edited,
    isOursAlone: foreign.length === 0 && left === local,
    isDisputed: edited.some(wantedElsewhere),
  };
}

/** The service's documents with what was edited here on top. */
export function mergeWorkspaces(server: CanvasWorkspace, local: CanvasWorkspace, edited: CanvasTab[]) {
  const merged = putOnTop(preserveCanvasLayout(server, local), local, edited);
  const { activeTabId, isOpen } = merged.tabs.some(({ id }) => id === local.activeTabId) ? local : merged;
  return learnPublishedPages({ ...merged, activeTabId, isOpen }, allTabs(local));
}

/** Some tabs of another workspace, open or closed as they are there. */
function putOnTop(workspace: CanvasWorkspace, other: CanvasWorkspace, tabs: CanvasTab[]) {
  let merged = workspace;
  for (const tab of tabs) {
    const id = allTabs(merged).find((twin) => isSameCanvasTab(twin, tab))?.id ?? tab.id;
    merged = withTab(merged, { ...tab, id });
    if (!other.tabs.includes(tab)) merged = { ...merged, ...closeTab(merged, id) };
  }
  return merged;
}

/** What the service doesn't have yet, or has and didn't say so. */
export type LocalDraft = {
  workspace: CanvasWorkspace;
  known: KnownTexts;
  /** Texts that were replaced, and are still to be saved as versions. */
  replaced: CanvasTab[];
};

export type StoredDraft = LocalDraft & { savedAt: number };

/** Of a document that was edited in both drafts, the later text stays in its tab, and the other becomes a version. */
export function joinDrafts(...drafts: [StoredDraft, StoredDraft]): StoredDraft {
  const [earlier, later] = drafts.sort((a, b) => a.savedAt - b.savedAt);
  const isEditedIn = ({ known }: LocalDraft, tab: CanvasTab) => !known.held.includes(fingerprint(tab));
  const old = learnDeletions(earlier.workspace, later.workspace);
  const joining = allTabs(old).filter((tab) => {
    const twin = allTabs(later.workspace).find((other) => isSameCanvasTab(other, tab));
    return !twin || (isEditedIn(earlier, tab) && !isEditedIn(later, twin));
  });
  const { activeTabId, isOpen } = later.workspace;
  const joined = { ...putOnTop(later.workspace, old, joining), activeTabId, isOpen };
  const workspace = learnPublishedPages(joined, allTabs(old));

  const replaced = drafts.flatMap((draft) => [
    ...draft.replaced,
    ...findLostTabs(draft.workspace, workspace),
  ]);
  // What the service holds and nobody has taken over from there is news.
  const held = drafts.flatMap((draft) => {
    const leftOut = allTabs(draft.workspace).filter((tab) => !holds(workspace, tab));
    const unknown = leftOut.map(fingerprint);
    return draft.known.held.filter((text) => !unknown.includes(text));
  });
  const sent = drafts.flatMap(({ known }) => known.sent);
  return { workspace, known: { held, sent }, replaced, savedAt: later.savedAt };
}

/** The edited ones of these tabs whose document isn't there at all afterwards. One that was typed on is. */
export const findDroppedTabs = (tabs: CanvasTab[], after: CanvasWorkspace) =>
  tabs.filter(
    (tab) =>
      isRestorable(tab) &&
      isEdited(tab) &&
      !allTabs(after).some((other) => isSameCanvasTab(other, tab) || other.code === tab.code),
  );

const standsNowhere = (tab: CanvasTab, after: CanvasWorkspace) =>
  isRestorable(tab) && !allTabs(after).some(({ code }) => code === tab.code);

/** The tabs with words of the user that would stand nowhere afterwards. */
export const findLostTabs = (before: CanvasWorkspace, after: CanvasWorkspace) =>
  allTabs(before).filter((tab) => standsNowhere(tab, after) && isEdited(tab));

/** Those, and the untouched texts in whose place their documents get another. */
export const findReplacedTabs = (before: CanvasWorkspace, after: CanvasWorkspace) =>
  allTabs(before).filter((tab) => {
    if (!standsNowhere(tab, after)) return false;
    const next = allTabs(after).find((other) => isSameCanvasTab(other, tab));
    return isEdited(tab) || (tab.code !== '' && next && !isSameSource(next.code, tab.code));
  });
