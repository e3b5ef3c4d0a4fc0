import type { QueryKey } from '@tanstack/react-query';

/** For how long after a change the service may still send the old data, from a replica or a cache. */
export const STALE_FOR_MS = 6000;

/** A time far in the future isn't recent either: the device's clock may have been set back. */
export const isRecent = (at: number, now = Date.now()) => Math.abs(now - at) < STALE_FOR_MS;

/**
 * Lets the query cache use `recentWrites`, which corrects stale responses. That file is loaded only with code that
 * saves something, to keep the sign-in form small.
 */
export const writeMemory: {
  recentWrites?: {
    noteWrite: (key: QueryKey, before: unknown, after: unknown) => void;
    newest: <Data>(key: QueryKey, loaded: Data) => Data;
    /** Returns the recent writes for a reloaded page or another tab. Undefined if there are none. */
    exportRecent: () => object | undefined;
  };
  /** Whether the cached data shows that one of these records is new, even if another device has created it. */
  isJustCreated?: (ids: string[]) => Promise<boolean>;
  /** Writes that were stored before a reload or by another tab, until `recentWrites` adds them. */
  writesToImport?: unknown;
} = {};
