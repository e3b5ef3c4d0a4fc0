import type { QueryKey } from '@tanstack/react-query';

/** For how long after a change the service may still send the old data, from a replica or a cache. */
export const STALE_FOR_MS = 6000;

/** Whether the time is less than `STALE_FOR_MS` away. If the device's clock was set back, it may be in the future. */
export const isRecent = (at: number, now = Date.now()) => Math.abs(now - at) < STALE_FOR_MS;

/**
 * Functions that `queryClient` and `justCreated` call without importing their files. These files add them here when
 * they are loaded, which is only with code that saves something. This keeps the sign-in form small.
 */
export const writeMemory: {
  /** Corrects stale responses. Added by recentWrites.ts. */
  recentWrites?: {
    noteWrite: (key: QueryKey, before: unknown, after: unknown) => void;
    newest: <Data>(key: QueryKey, loaded: Data) => Data;
    /** Returns the recent writes for a reloaded page or another tab. Undefined if there are none. */
    exportRecent: () => object | undefined;
  };
  /**
   * Whether one of these records is new, judging by the cached data. A 404 for it is then retried. Added by
   * showChange.ts.
   */
  isJustCreated?: (ids: string[]) => Promise<boolean>;
  /** Writes from before a reload or from another tab. They wait here until recentWrites.ts is loaded and adds them. */
  writesToImport?: unknown;
} = {};
