import type { QueryKey } from '@tanstack/react-query';

/**
 * How long after a change the service may still answer now and then as if it hadn't been made: from a replica, from a
 * cache, or since a row is made behind the first frame.
 */
export const LAG_MS = 6000;

/** Not in the future either: the device's clock may have been set back. */
export const isRecent = (at: number, now = Date.now()) => Math.abs(now - at) < LAG_MS;

/**
 * What `recentWrites` does for the cache. It comes with the code of whoever writes something: the sign-in form, for
 * which every kilobyte counts, does without.
 */
export const writeMemory: {
  current?: {
    noteWrite: (key: QueryKey, before: unknown, after: unknown) => void;
    newest: <Data>(key: QueryKey, read: Data) => Data;
    /** For a page that is loaded anew, or another tab. Undefined where nothing is recent. */
    passOn: () => object | undefined;
  };
  /** Whether what is cached tells that one of these was made a moment ago, by whomever. */
  isNew?: (ids: string[]) => Promise<boolean>;
  /** What was passed on, until it is taken over. */
  left?: unknown;
} = {};
