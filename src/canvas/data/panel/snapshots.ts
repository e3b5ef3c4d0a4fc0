/*
 * Lists the saved versions of a chat's canvas and restores one of them. The list is read
 * leniently: a malformed entry is left out, and the others still appear. A restore ends as
 * "restored", as "conflict" with the newer draft that the error carried, or with a thrown error.
 * Callers have to check `kind`, since a conflict also resolves.
 */
import { useQuery } from '@tanstack/react-query';
import { callApi } from '@/services/callApi';
import { asRecord, asText, isRecord } from '@/services/parse';
import { queryKeys } from '@/services/queryKeys';
import { apiPath } from '@/services/requests';
import {
  type CanvasServerDraft,
  newerDraftOf,
  noteDraftVersion,
  readServerDraft,
} from '../workspace/canvasDrafts';
import { reloadVersionList } from '../workspace/reloadVersionList';

/** A version of a chat's canvas, which the service calls a snapshot. */
export type CanvasSnapshotSummary = {
  id: string;
  reason: string;
  createdAt: string;
  preview: string;
  activeTabId: string | null;
  activeTabType: string | null;
  activeTabTitle: string | null;
};

/**
 * Returns a list of one or no summaries, so that `flatMap` can drop malformed entries.
 */
function readSummary({
  id,
  reason,
  createdAt,
  preview,
  tabCount,
  ...tab
}: Record<string, unknown>): CanvasSnapshotSummary[] {
  if (typeof id !== 'string' || typeof reason !== 'string' || typeof createdAt !== 'string') return [];
  // `tabCount` has to be a number for the entry to count as valid, but isn't passed on.
  if (typeof preview !== 'string' || typeof tabCount !== 'number') return [];
  // The details of the active tab are optional. Unlike the fields above, they don't decide whether
  // the entry is kept.
  const [activeTabId, activeTabType] = [asText(tab.activeTabId), asText(tab.activeTabType)];
  return [
    {
      id,
      reason,
      createdAt,
      preview,
      activeTabId,
      activeTabType,
      activeTabTitle: asText(tab.activeTabTitle),
    },
  ];
}

export const listCanvasSnapshots = (chatId: string) =>
  callApi(apiPath`chats/${chatId}/canvas/snapshots`, {
    toError: ({ status }) => new Error(`Failed to load snapshots (${status})`),
    parse(answer) {
      const { snapshots } = asRecord(answer);
      return Array.isArray(snapshots) ? snapshots.filter(isRecord).flatMap(readSummary) : [];
    },
  });

export const useCanvasSnapshots = (chatId: string | null) =>
  useQuery({
    queryKey: queryKeys.canvas.snapshots(chatId),
    // The empty id is for the type. Without a chat, `enabled` keeps the query from running by
    // itself.
    queryFn: () => listCanvasSnapshots(chatId ?? ''),
    enabled: Boolean(chatId),
    staleTime: 15_000,
  });

/** After a "conflict", nothing was restored, and this is the service's current draft. */
export type CanvasSnapshotRestoreResult = CanvasServerDraft & { kind: 'restored' | 'conflict' };

export type RestoreRequest = { chatId: string; snapshotId: string; tabId: string };

export async function restoreCanvasSnapshot({ chatId, snapshotId, tabId }: RestoreRequest) {
  const path = apiPath`chats/${chatId}/canvas/snapshots/${snapshotId}/restore`;
  // biome-ignore lint/plugin: if the response gets lost, `restoreVersion` reads the draft again.
  const result = await callApi(path, { body: { tabId }, parse: readServerDraft }).then(
    (draft): CanvasSnapshotRestoreResult => {
      // Both handlers belong to the same `then`, so this error skips the one below and reaches the
      // caller. It can't be mistaken for a conflict.
      if (!draft) throw new Error('Failed to restore snapshot (200)');
      noteDraftVersion(chatId, draft.version);
      return { ...draft, kind: 'restored' };
    },
    (error): CanvasSnapshotRestoreResult => {
      // Only an error that carries a newer draft is a conflict. Others are thrown again, which
      // also skips the reload of the list.
      const draft = newerDraftOf(error);
      if (!draft) throw error;
      return { ...draft, kind: 'conflict' };
    },
  );
  // Runs after a conflict too. It isn't awaited, so the result doesn't wait for the list.
  void reloadVersionList(chatId);
  return result;
}
