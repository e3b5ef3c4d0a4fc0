import { isSameExceptSignatures } from '../edits/rebase';
import { closeTab, withTab } from './canvasReducer';
import {
  type CanvasTab,
  fingerprint,
  isChangedSinceDelivery,
  isEdited,
  isRestorable,
  isSameCanvasTab,
} from './canvasTabs';
import { addPublishedPages, type CanvasWorkspace, deleteDocuments } from './canvasWorkspace';
import { insertPictureUrls } from './newPictures';

// A workspace is the canvas of one chat: its documents, each in a tab. These functions merge this device's workspace
// with the service's. If two devices have edited the same document, that is a conflict, and the user has to choose a
// text.

export const allTabs = ({ tabs, closedTabs }: CanvasWorkspace) => [...tabs, ...closedTabs];

const contentOf = (workspace: CanvasWorkspace) =>
  JSON.stringify([workspace.tabs, workspace.closedTabs, workspace.deletedDocumentIds ?? []]);

/** The layout is the active tab, and whether the canvas is open or maximized. */
export const isLayoutOnlyChange = (baseline: CanvasWorkspace | undefined, next: CanvasWorkspace) =>
  baseline !== undefined && contentOf(baseline) === contentOf(next);

/** Returns the service's documents in this device's layout: tabs that were closed here stay closed. */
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

/** Fingerprints of the service's texts that this device knows. Any others were written on another device. */
export type KnownTexts = {
  /** The texts in the service's latest known draft. */
  held: string[];
  /** The texts that were sent, but may not have arrived. */
  sent: string[];
};

export const fingerprintsOf = (workspace: CanvasWorkspace) => allTabs(workspace).map(fingerprint);

/** A picture's temporary name, as in "![](pasted:17)", counts as its URL. */
const hasText = (workspace: CanvasWorkspace, tab: CanvasTab) =>
  allTabs(workspace).some(
    (other) => isSameCanvasTab(other, tab) && insertPictureUrls(other.code) === insertPictureUrls(tab.code),
  );

function applyDeletions(
  local: CanvasWorkspace,
  { tabs, closedTabs, deletedDocumentIds = [] }: CanvasWorkspace,
) {
  const knownDeletions = local.deletedDocumentIds ?? [];
  if (deletedDocumentIds.every((id) => knownDeletions.includes(id))) return local;
  const remaining = deleteDocuments(local, [...new Set([...knownDeletions, ...deletedDocumentIds])]);
  // `deleteDocuments` keeps the user's edits as a new document. Another device may have created the same one, and
  // edited it since.
  const isKeptElsewhere = ({ id }: CanvasTab) => [...tabs, ...closedTabs].some((tab) => tab.id === id);
  const isNew = ({ id }: CanvasTab) => !allTabs(local).some((tab) => tab.id === id);
  return {
    ...remaining,
    closedTabs: remaining.closedTabs.filter((tab) => !(isNew(tab) && isKeptElsewhere(tab))),
  };
}

type Comparison = {
  /** This device's workspace, with the deletions and published pages of other devices. */
  ours: CanvasWorkspace;
  /** The tabs with a text from here that the service lacks. */
  editedHere: CanvasTab[];
  isOnlyChangedHere: boolean;
  hasConflict: boolean;
};

export function compareWorkspaces(
  server: CanvasWorkspace,
  local: CanvasWorkspace,
  { held, sent }: KnownTexts,
): Comparison {
  const remaining = applyDeletions(local, server);
  const ours = addPublishedPages(remaining, allTabs(server));
  const changedElsewhere = allTabs(server).filter(
    (tab) => ![...held, ...sent].includes(fingerprint(tab)) && !hasText(ours, tab),
  );
  const wasChangedElsewhere = (tab: CanvasTab) =>
    changedElsewhere.some((other) => isSameCanvasTab(tab, other) && isChangedSinceDelivery(other));
  const isKnownThere = (tab: CanvasTab) =>
    allTabs(server).some((other) => isSameCanvasTab(tab, other) && !changedElsewhere.includes(other));
  /** Whether the service had this text before (`held`), and another device has since changed or deleted it. */
  const isOutdated = (tab: CanvasTab) => held.includes(fingerprint(tab)) && !isKnownThere(tab);
  const editedHere = allTabs(ours).filter(
    (tab) =>
      isRestorable(tab) &&
      !hasText(server, tab) &&
      !isOutdated(tab) &&
      // After an edit on another device, this text only counts if it was edited as well.
      (isChangedSinceDelivery(tab) || !wasChangedElsewhere(tab)),
  );
  return {
    ours,
    editedHere,
    // `remaining` is `local` itself if there was nothing to delete.
    isOnlyChangedHere: changedElsewhere.length === 0 && remaining === local,
    hasConflict: editedHere.some(wasChangedElsewhere),
  };
}

export function mergeWorkspaces(server: CanvasWorkspace, local: CanvasWorkspace, edited: CanvasTab[]) {
  const merged = addTabs(preserveCanvasLayout(server, local), local, edited);
  // Adding the tabs has activated one of them.
  const { activeTabId, isOpen } = merged.tabs.some(({ id }) => id === local.activeTabId) ? local : merged;
  return addPublishedPages({ ...merged, activeTabId, isOpen }, allTabs(local));
}

/** Adds tabs from another workspace, open or closed as they are there. */
function addTabs(workspace: CanvasWorkspace, other: CanvasWorkspace, tabs: CanvasTab[]) {
  let merged = workspace;
  for (const tab of tabs) {
    const id = allTabs(merged).find((twin) => isSameCanvasTab(twin, tab))?.id ?? tab.id;
    merged = withTab(merged, { ...tab, id });
    const isClosedThere = !other.tabs.includes(tab);
    if (isClosedThere) merged = { ...merged, ...closeTab(merged, id) };
  }
  return merged;
}

/** A chat's draft on this device. */
export type LocalDraft = {
  workspace: CanvasWorkspace;
  known: KnownTexts;
  /** Texts that the service still has to add to their documents' histories. */
  replaced: CanvasTab[];
};

export type StoredDraft = LocalDraft & { savedAt: number };

/** Joins the drafts of two browser tabs. If both have edited a document, the later text stays. */
export function joinDrafts(...drafts: [StoredDraft, StoredDraft]): StoredDraft {
  const [earlier, later] = drafts.sort((a, b) => a.savedAt - b.savedAt);
  const isEditedIn = ({ known }: LocalDraft, tab: CanvasTab) => !known.held.includes(fingerprint(tab));
  const earlierWorkspace = applyDeletions(earlier.workspace, later.workspace);
  const tabsToAdd = allTabs(earlierWorkspace).filter((tab) => {
    const twin = allTabs(later.workspace).find((other) => isSameCanvasTab(other, tab));
    return !twin || (isEditedIn(earlier, tab) && !isEditedIn(later, twin));
  });
  const { activeTabId, isOpen } = later.workspace;
  const joined = { ...addTabs(later.workspace, earlierWorkspace, tabsToAdd), activeTabId, isOpen };
  const workspace = addPublishedPages(joined, allTabs(earlierWorkspace));

  const replaced = drafts.flatMap((draft) => [
    ...draft.replaced,
    ...findLostEdits(draft.workspace, workspace),
  ]);
  // Forgets the texts that the joined workspace lacks. If the service still has one, it then counts as another device's
  // edit, which isn't replaced without a question.
  const held = drafts.flatMap((draft) => {
    const leftOut = allTabs(draft.workspace).filter((tab) => !hasText(workspace, tab));
    const leftOutTexts = leftOut.map(fingerprint);
    return draft.known.held.filter((text) => !leftOutTexts.includes(text));
  });
  const sent = drafts.flatMap(({ known }) => known.sent);
  return { workspace, known: { held, sent }, replaced, savedAt: later.savedAt };
}

/** Returns the edited tabs whose document is missing in `after`, and whose text is in no other document there. */
export const findLostDocuments = (tabs: CanvasTab[], after: CanvasWorkspace) =>
  tabs.filter(
    (tab) =>
      isRestorable(tab) &&
      isEdited(tab) &&
      !allTabs(after).some((other) => isSameCanvasTab(other, tab) || other.code === tab.code),
  );

const isTextLost = (tab: CanvasTab, after: CanvasWorkspace) =>
  isRestorable(tab) && !allTabs(after).some(({ code }) => code === tab.code);

export const findLostEdits = (before: CanvasWorkspace, after: CanvasWorkspace) =>
  allTabs(before).filter((tab) => isTextLost(tab, after) && isEdited(tab));

/** Like `findLostEdits`, but also returns texts of the assistant if their document has another text in `after`. */
export const findLostTexts = (before: CanvasWorkspace, after: CanvasWorkspace) =>
  allTabs(before).filter((tab) => {
    if (!isTextLost(tab, after)) return false;
    const next = allTabs(after).find((other) => isSameCanvasTab(other, tab));
    return isEdited(tab) || (tab.code !== '' && next && !isSameExceptSignatures(next.code, tab.code));
  });
