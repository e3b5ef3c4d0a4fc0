import type { QueryKey } from '@tanstack/react-query';

/** For how long after a change the service may still send the old data, from a replica or a cache. */
export const STALE_FOR_MS = 6000;

/** If the device's clock was set back, the time may be in the future. */
export const isRecent = (at: number, now = Date.now()) => Math.abs(now - at) < STALE_FOR_MS;

/**
 * Functions that `queryClient` and `justCreated` use. Their files are loaded only with code that saves something, to
 * keep the sign-in form small, and then add them here.
 */
export const writeMemory: {
  /** Corrects stale responses. Added by recentWrites.ts. */
  recentWrites?: {
    noteWrite: (key: QueryKey, before: unknown, after: unknown) => void;
    newest: <Data>(key: QueryKey, loaded: Data) => Data;
    /** Returns the recent writes for a reloaded page or another tab. Undefined if there are none. */
    exportRecent: () => object | undefined;
  };
  /** Whether the cached data shows that one of these records is new. Added by showChange.ts. */
  isJustCreated?: (ids: string[]) => Promise<boolean>;
  /** Writes from before a reload or from another tab, until recentWrites.ts is loaded and adds them. */
  writesToImport?: unknown;
} = {};
