import {
  focusManager,
  hashKey,
  type InvalidateOptions,
  type InvalidateQueryFilters,
  onlineManager,
  type Query,
  QueryCache,
  QueryClient,
  type QueryFilters,
  type QueryKey,
} from '@tanstack/react-query';
import { keyValueStore } from './device/storage/keyValueStore';
import { asRecord, parseJson } from './parse';
import { STALE_FOR_MS, writeMemory } from './writeMemory';

// The app's React Query client. For a few seconds after a change (`STALE_FOR_MS`), the service may still send the old
// data. So this client:
// - remembers what the app has just written to the cache, and applies it to each response (`recentWrites`).
// - loads invalidated queries again once no response can be old any more.

/** Storage key: until when responses may be older than the last change. */
const STALE_UNTIL = 'late-until';

/** Storage key: the app's recent writes, for a reloaded page or another tab. */
const RECENT_WRITES = 'recent-writes';
let storedWrites: string | undefined;

const ignoreError = () => {};

function storeRecentWrites() {
  const recent = writeMemory.recentWrites?.exportRecent();
  storedWrites = recent && JSON.stringify(recent);
  if (storedWrites) keyValueStore.setItem(RECENT_WRITES, storedWrites).catch(ignoreError);
}

async function loadRecentWrites() {
  const stored = await keyValueStore.getItem(RECENT_WRITES);
  if (stored === null) return;
  // This page still has its own writes in memory.
  if (stored !== storedWrites) writeMemory.writesToImport = parseJson(stored);
  await keyValueStore.removeItem(RECENT_WRITES);
}

focusManager.subscribe((isFocused) => {
  if (isFocused) loadRecentWrites().catch(ignoreError);
  else storeRecentWrites();
});

export function isNotFound(error: unknown) {
  const { httpStatus, code } = asRecord(error);
  // Supabase's table API reports a missing row with this code.
  return httpStatus === 404 || code === 'PGRST116';
}

/**
 * The result may be null, which the app writes for some deleted records. `recentWrites` is missing until the app loads
 * code that saves something.
 */
const withRecentWrites = <Data>(key: QueryKey, loaded: Data) =>
  writeMemory.recentWrites ? writeMemory.recentWrites.newest(key, loaded) : loaded;

/** React Query calls `setData` with each response, and with `manual` for the app's own writes. */
class SharedQueryCache extends QueryCache {
  override add(query: Query) {
    const { setData } = query;
    query.setData = (data, options) => {
      if (!options?.manual) return setData.call(query, withRecentWrites(query.queryKey, data), options);
      writeMemory.recentWrites?.noteWrite(query.queryKey, query.state.data, data);
      return setData.call(query, data, options);
    };
    super.add(query);
  }
}

const BATCH_MS = 2000;
const KEEP_RUNNING_REQUESTS = { cancelRefetch: false };

/**
 * Loads invalidated queries at once, and again after `STALE_FOR_MS` (`refetchLater`). A request that is running may be
 * from before the change. If it isn't restarted, its query is loaded again after the response (`refetchAfterResponse`).
 */
class SharedQueryClient extends QueryClient {
  private laterRefetches = new Map<string, ReturnType<typeof setTimeout>>();

  /** React Query returns the response without the changes by `SharedQueryCache`. */
  override fetchQuery: QueryClient['fetchQuery'] = async (options) =>
    withRecentWrites(options.queryKey, await super.fetchQuery(options));

  /**
   * Nothing is loaded again after `STALE_FOR_MS` without a `queryKey`, or with `cancelRefetch: false`, as in a refresh
   * by the user.
   */
  override async invalidateQueries<Key extends QueryKey>(
    filters?: InvalidateQueryFilters<Key>,
    options?: InvalidateOptions,
  ) {
    const isUserRefresh = options?.cancelRefetch === false;
    if (filters?.queryKey && !isUserRefresh) this.refetchLater(filters.queryKey, filters);
    // React Query restarts a running request only if its query has data.
    const queriesWithoutData = this.findFetching({ type: 'active', ...filters }).filter(
      ({ state }) => state.data === undefined,
    );
    await Promise.all([
      super.invalidateQueries(filters, options),
      ...(isUserRefresh ? [] : queriesWithoutData.map((query) => this.refetchAfterResponse(query, filters))),
    ]);
  }

  private findFetching = (filters?: QueryFilters<QueryKey>) =>
    this.getQueryCache().findAll({ ...filters, fetchStatus: 'fetching' });

  private refetchAfterResponse = (
    { queryKey, promise }: Query,
    { refetchType }: InvalidateQueryFilters = {},
  ) =>
    promise?.then(
      () => super.invalidateQueries({ queryKey, exact: true, refetchType }, KEEP_RUNNING_REQUESTS),
      ignoreError,
    );

  private refetchLater<Key extends QueryKey>(queryKey: Key, filters: InvalidateQueryFilters<Key>) {
    void keyValueStore.setItem(STALE_UNTIL, `${Date.now() + STALE_FOR_MS}`).catch(ignoreError);
    const key = hashKey([queryKey, filters.exact, filters.refetchType]);
    clearTimeout(this.laterRefetches.get(key));
    const refetch = () => {
      this.laterRefetches.delete(key);
      if (this.laterRefetches.size === 0) void keyValueStore.removeItem(STALE_UNTIL).catch(ignoreError);
      for (const query of this.findFetching(filters as InvalidateQueryFilters))
        void this.refetchAfterResponse(query, filters);
      void super.invalidateQueries(filters, KEEP_RUNNING_REQUESTS);
    };
    // Changes within the same `BATCH_MS` share this moment, which saves requests.
    const untilNextBatch = BATCH_MS - (Date.now() % BATCH_MS);
    this.laterRefetches.set(key, setTimeout(refetch, STALE_FOR_MS + untilNextBatch));
  }

  /** After a change and a reload, the first responses may be stale too. `{}` matches all queries. */
  override mount() {
    super.mount();
    loadRecentWrites().catch(ignoreError);
    keyValueStore
      .getItem(STALE_UNTIL)
      .then((until) => Number(until) > Date.now() && this.refetchLater([], {}))
      .catch(ignoreError);
  }

  override clear() {
    for (const timer of this.laterRefetches.values()) clearTimeout(timer);
    this.laterRefetches.clear();
    super.clear();
  }
}

export const queryClient = new SharedQueryClient({
  queryCache: new SharedQueryCache({
    /** The cached copy of a deleted record would hide the error. */
    onError(error, query) {
      if (isNotFound(error)) query.setState({ data: undefined, dataUpdatedAt: 0 });
    },
  }),
  defaultOptions: {
    queries: {
      staleTime: 2 * 60_000,
      gcTime: 15 * 60_000,
      refetchOnWindowFocus: false,
      retry: (failuresBefore, error) => failuresBefore < 1 && !isNotFound(error),
      retryDelay: (failuresBefore) => Math.min(1000 * 2 ** failuresBefore, 30_000),
      // Otherwise, an offline browser would delay even requests to a service on this machine.
      networkMode: 'always',
      refetchOnReconnect: true,
    },
    mutations: { retry: false, networkMode: 'always' },
  },
});

/**
 * Returns a client for the queries of one screen, with the same cache. When the user returns to the screen or to the
 * app, its stale queries are loaded again. Those of covered screens wait until the user sees them.
 */
export function createScreenQueries() {
  let isOnTop = false;
  const isShown = () => isOnTop && onlineManager.isOnline();
  const { queries, mutations } = queryClient.getDefaultOptions();
  const client = new SharedQueryClient({
    queryCache: queryClient.getQueryCache(),
    mutationCache: queryClient.getMutationCache(),
    defaultOptions: { mutations, queries: { ...queries, refetchOnWindowFocus: isShown } },
  });
  return {
    client,
    noteOnTop(next: boolean) {
      isOnTop = next;
      if (!next) return;
      for (const { observers } of client.getQueryCache().getAll())
        void observers
          .find((query) => query.options.refetchOnWindowFocus === isShown && query.shouldFetchOnWindowFocus())
          ?.refetch(KEEP_RUNNING_REQUESTS);
    },
  };
}

/**
 * A `refetchInterval` for essential data. Without it, a failed query may not be retried while the user stays on one
 * screen.
 */
export const retryAfterFailure = ({ state }: { state: { status: string } }) =>
  state.status === 'error' && 30_000;

/** For a refresh by the user. A screen with tabs passes the keys of all tabs. */
export const reloadQueries = (...queryKeys: QueryKey[]) =>
  Promise.all(
    queryKeys.map((queryKey) => queryClient.invalidateQueries({ queryKey }, { cancelRefetch: false })),
  );

/** Call this after a deletion. Screens that show the record load it again, and learn that it is gone. */
export function forgetRecord(...queryKeys: QueryKey[]) {
  for (const queryKey of queryKeys) {
    queryClient.removeQueries({ queryKey, type: 'inactive' });
    void queryClient.invalidateQueries({ queryKey });
  }
}
