// The simulated service's data about each chat's canvas: its current state (the "draft"), and snapshots that the user
// can restore.

import { randomUUID } from 'node:crypto';
import { type Fields, readFields, readList } from '../core/read';
import { oncePerService } from '../core/service';
import { now } from '../core/time';

/**
 * Both maps are keyed by chat id. `save` replaces a chat's draft and raises its version, and
 * `takeSnapshot` puts the workspace of the current draft at the front of the chat's snapshots. A
 * snapshot therefore holds what was last saved, and has to be taken before the `save` that
 * replaces it.
 */
export type CanvasDraft = { workspace: Fields; version: number; updatedAt: string };

export type CanvasSnapshot = {
  id: string;
  chatId: string;
  reason: string;
  createdAt: string;
  workspace: Fields;
};

export const tabsOf = (workspace: Fields, list: 'tabs' | 'closedTabs' = 'tabs') =>
  readList(workspace[list]).map(readFields);

export const canvasDrafts = oncePerService(({ memory }) => {
  const drafts = memory.createMap<CanvasDraft>();
  const snapshots = memory.createMap<CanvasSnapshot[]>();

  const snapshotsOf = (chatId: string) => snapshots.get(chatId) ?? [];

  return {
    find: (chatId: string) => drafts.get(chatId) ?? null,

    save(chatId: string, workspace: Fields) {
      // A missing draft counts as version 0, so the first save gives 1 and the next 2.
      const draft = { workspace, version: (drafts.get(chatId)?.version ?? 0) + 1, updatedAt: now() };
      drafts.set(chatId, draft);
      return draft;
    },

    /** Returns the newest first. */
    snapshotsOf,

    takeSnapshot(chatId: string, reason: string) {
      const workspace = drafts.get(chatId)?.workspace;
      // Without a draft nothing is recorded, and the caller gets no error.
      if (!workspace) return;
      // The snapshot shares its workspace object with the draft, so changing that object in place
      // would change both.
      const snapshot = { id: randomUUID(), chatId, reason, createdAt: now(), workspace };
      snapshots.set(chatId, [snapshot, ...snapshotsOf(chatId)]);
    },
  };
});
