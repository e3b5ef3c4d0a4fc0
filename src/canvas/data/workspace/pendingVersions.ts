import type { CanvasSnapshotRequest } from './canvasDrafts';
import { type CanvasTab, fingerprint, isEdited } from './canvasTabs';
import type { CanvasWorkspace } from './canvasWorkspace';
import { allTabs } from './compareWorkspaces';

/**
 * The shortest time between two versions of a document from typing, or two from the assistant. Urgent ones don't wait.
 */
const GAP_MS = 5000;

export type PendingVersion = CanvasSnapshotRequest & { tab: CanvasTab; isUrgent?: boolean };

/** Queues texts that the service still has to add to their documents' histories as versions. */
export function createPendingVersions() {
  let pending: PendingVersion[] = [];
  const lastSavedAt = new Map<string, number>();
  /** The fingerprints of texts that already are versions. */
  const saved = new Set<string>();

  const timeKey = ({ tab, reason }: PendingVersion) => `${reason} ${tab.id}`;
  const isDue = (version: PendingVersion) =>
    version.isUrgent || Date.now() - (lastSavedAt.get(timeKey(version)) ?? 0) >= GAP_MS;
  /** The history shows versions in the order in which they are sent, so each waits for the earlier ones. */
  const isNextOfDocument = (version: PendingVersion) =>
    pending.find(({ tab }) => tab.id === version.tab.id) === version;

  const add = (tab: CanvasTab, request: CanvasSnapshotRequest) => {
    pending = [...pending, { ...request, tab }];
  };

  function addReplacedTexts(tabs: CanvasTab[]) {
    const known = new Set([...saved, ...pending.map(({ tab }) => fingerprint(tab))]);
    for (const tab of tabs)
      if (!known.has(fingerprint(tab)))
        add(
          tab,
          isEdited(tab)
            ? { reason: 'manual_edit', sourceMessageId: null }
            : { reason: 'assistant_update', sourceMessageId: tab.messageId ?? null },
        );
  }

  /**
   * Adds the text after a keystroke, in place of the one before if that isn't sent yet, so that not every keystroke
   * becomes a version. At the first keystroke, the assistant's text (`before`) becomes a version, too.
   */
  function addEditedText(before: CanvasTab, tab: CanvasTab) {
    const others = pending.filter((version) => version.tab !== before || version.reason !== 'manual_edit');
    const replacesVersion = others.length < pending.length;
    if (replacesVersion) pending = others;
    else if (!isEdited(before)) addReplacedTexts([before]);
    add(tab, { reason: 'manual_edit', sourceMessageId: null });
  }

  return {
    addReplacedTexts,
    tabs: () => pending.map(({ tab }) => tab),
    nextDue: () => pending.find((version) => isNextOfDocument(version) && isDue(version)),
    isEmpty: () => pending.length === 0,
    makeAllDue() {
      pending = pending.map((version) => ({ ...version, isUrgent: true }));
    },

    addEditedText,
    /**
     * Other devices can't show a picture by its temporary name, so URLs replace the names. `withUrls` has the same tabs
     * in the same order.
     */
    updatePictures(before: CanvasWorkspace, withUrls: CanvasWorkspace) {
      const tabs = allTabs(withUrls);
      for (const [index, tab] of allTabs(before).entries()) {
        const next = tabs[index];
        if (next && next !== tab) addEditedText(tab, next);
      }
    },
    addFromReply: (tab: CanvasTab, sourceMessageId: string) =>
      add(tab, { reason: 'assistant_update', sourceMessageId }),

    /** Call this without `version` if the service has made the version by itself. */
    markSaved(tab: CanvasTab, version?: PendingVersion) {
      saved.add(fingerprint(tab));
      if (version) lastSavedAt.set(timeKey(version), Date.now());
      pending = pending.filter((other) => fingerprint(other.tab) !== fingerprint(tab));
    },
  };
}
