import type { CanvasSnapshotRequest } from './canvasDrafts';
import { type CanvasTab, fingerprint, isEdited } from './canvasTabs';
import type { CanvasWorkspace } from './canvasWorkspace';
import { allTabs } from './compareWorkspaces';

/** Two versions of one document for one reason are at least so far apart. */
const GAP_MS = 5000;

/** A text that becomes a version, in the history of its own document. */
export type PendingVersion = CanvasSnapshotRequest & { tab: CanvasTab; isUrgent?: boolean };

/** Texts that have still to become versions on the service. */
export function createPendingVersions() {
  let pending: PendingVersion[] = [];
  const times = new Map<string, number>();
  /** The fingerprints of texts that are versions already. */
  const made = new Set<string>();

  const timeKey = ({ tab, reason }: PendingVersion) => `${reason} ${tab.id}`;
  const isDue = (version: PendingVersion) =>
    version.isUrgent || Date.now() - (times.get(timeKey(version)) ?? 0) >= GAP_MS;
  /** A history is in the order in which its texts are sent. */
  const isNextOfDocument = (version: PendingVersion) =>
    pending.find(({ tab }) => tab.id === version.tab.id) === version;

  const add = (tab: CanvasTab, request: CanvasSnapshotRequest) => {
    pending = [...pending, { ...request, tab }];
  };

  /** Texts that stand nowhere else any more. */
  function keep(tabs: CanvasTab[]) {
    const known = new Set([...made, ...pending.map(({ tab }) => fingerprint(tab))]);
    for (const tab of tabs)
      if (!known.has(fingerprint(tab)))
        add(
          tab,
          isEdited(tab)
            ? { reason: 'manual_edit', sourceMessageId: null }
            : { reason: 'assistant_update', sourceMessageId: tab.messageId ?? null },
        );
  }

  /** The user's typing replaces only what they have just typed. */
  function noteTyping(before: CanvasTab, tab: CanvasTab) {
    const others = pending.filter((one) => one.tab !== before || one.reason !== 'manual_edit');
    if (others.length < pending.length) pending = others;
    else if (!isEdited(before)) keep([before]);
    add(tab, { reason: 'manual_edit', sourceMessageId: null });
  }

  return {
    keep,
    tabs: () => pending.map(({ tab }) => tab),
    /** The first whose time has come. */
    next: () => pending.find((version) => isNextOfDocument(version) && isDue(version)),
    isEmpty: () => pending.length === 0,
    /** The app may be gone before the others' time has come. */
    hurry() {
      pending = pending.map((version) => ({ ...version, isUrgent: true }));
    },

    noteTyping,
    /** New pictures have got their addresses. Their names lead nowhere once the app has ended. */
    notePictures(before: CanvasWorkspace, placed: CanvasWorkspace) {
      const tabs = allTabs(placed);
      for (const [index, tab] of allTabs(before).entries()) {
        const next = tabs[index];
        if (next && next !== tab) noteTyping(tab, next);
      }
    },
    noteReply: (tab: CanvasTab, sourceMessageId: string) =>
      add(tab, { reason: 'assistant_update', sourceMessageId }),

    noteMade(tab: CanvasTab, version?: PendingVersion) {
      made.add(fingerprint(tab));
      if (version) times.set(timeKey(version), Date.now());
      pending = pending.filter((other) => fingerprint(other.tab) !== fingerprint(tab));
    },
  };
}
