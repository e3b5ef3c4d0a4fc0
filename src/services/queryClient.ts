import {
  focusManager,
  hashKey,
  type InvalidateOptions,
  type InvalidateQueryFilters,
  type Query,
  QueryCache,
  QueryClient,
  type QueryFilters,
  type QueryKey,
} from '@tanstack/react-query';
import { keyValueStore } from './device/storage/keyValueStore';
import { asRecord, parseJson } from './parse';
import { LAG_MS, writeMemory } from './writeMemory';

/** Storage key for the time until which the service may still answer as it did before the last change. */
const LATE_UNTIL = 'late-until';

/** Storage key for the most recent writes, which the device keeps while the app is in the background. */
const RECENT_WRITES = 'recent-writes';
let storedWrites: string | undefined;

const ignore = () => {};

/**
 * Stores the recent writes for this page after a reload, and for the browser's next tab. Without them, both
 * would trust a stale response.
 */
function storeRecentWrites() {
  const recent = writeMemory.current?.passOn();
  storedWrites = recent && JSON.stringify(recent);
  if (storedWrites) keyValueStore.setItem(RECENT_WRITES, storedWrites).catch(ignore);
}

async function loadRecentWrites() {
  const left = await keyValueStore.getItem(RECENT_WRITES);
  if (left === null) return;
  if (left !== storedWrites) writeMemory.left = parseJson(left);
  await keyValueStore.removeItem(RECENT_WRITES);
}

focusManager.subscribe((isFocused) => {
  if (isFocused) loadRecentWrites().catch(ignore);
  else storeRecentWrites();
});

/** Whether the service no longer has the record, or never had it. */
export function isGone(error: unknown) {
  const { httpStatus, code } = asRecord(error);
  // Supabase's table API reports a missing row with this code.
  return httpStatus === 404 || code === 'PGRST116';
}

/** Applies recent writes to data from the service. Returns null if the record was just deleted. */
const withRecentWrites = <Data>(key: QueryKey, loaded: Data) =>
  writeMemory.current ? writeMemory.current.newest(key, loaded) : loaded;

/** Notes what the app itself writes into the cache, and applies it to stale data from the service. */
class SharedQueryCache extends QueryCache {
  override add(query: Query) {
    const { setData } = query;
    query.setData = (data, options) => {
      if (!options?.manual) return setData.call(query, withRecentWrites(query.queryKey, data), options);
      writeMemory.current?.noteWrite(query.queryKey, query.state.data, data);
      return setData.call(query, data, options);
    };
    super.add(query);
  }
}

const BATCH_MS = 2000;

/**
 * Prevents two kinds of stale data that react-query alone would show. A query's first response may have been
 * requested before the query was invalidated. And for a few seconds after a change, the service may still
 * answer without it.
 */
class SharedQueryClient extends QueryClient {
  private laterRefetches = new Map<string, ReturnType<typeof setTimeout>>();

  /**
   * Applies recent writes, because react-query returns the bare response here, and not what the cache has
   * made of it.
   */
  override fetchQuery: QueryClient['fetchQuery'] = async (options) =>
    withRecentWrites(options.queryKey, await super.fetchQuery(options));

  /**
   * Loads a query again if its first response may be stale. A refresh by the user cancels no requests
   * (`cancelRefetch: false`), and is content with that response.
   */
  override async invalidateQueries<Key extends QueryKey>(
    filters?: InvalidateQueryFilters<Key>,
    options?: InvalidateOptions,
  ) {
    if (filters?.queryKey && options?.cancelRefetch !== false) this.refetchLater(filters.queryKey, filters);
    const firstRequests = this.findFetching({ type: 'active', ...filters }).filter(
      ({ state }) => state.data === undefined,
    );
    await Promise.all([
      super.invalidateQueries(filters, options),
      ...(options?.cancelRefetch === false
        ? []
        : firstRequests.map((query) => this.refetchAfterResponse(query, filters))),
    ]);
  }

  private findFetching = (filters?: QueryFilters<QueryKey>) =>
    this.getQueryCache().findAll({ ...filters, fetchStatus: 'fetching' });

  /** Loads a query again after its running request, which may have been sent before the change. */
  private refetchAfterResponse = (
    { queryKey, promise }: Query,
    { refetchType }: InvalidateQueryFilters = {},
  ) =>
    promise?.then(
      () => super.invalidateQueries({ queryKey, exact: true, refetchType }, { cancelRefetch: false }),
      ignore,
    );

  /** Loads the queries again once every response of the service shows the change. */
  private refetchLater<Key extends QueryKey>(queryKey: Key, filters: InvalidateQueryFilters<Key>) {
    void keyValueStore.setItem(LATE_UNTIL, `${Date.now() + LAG_MS}`).catch(ignore);
    const key = hashKey([queryKey, filters.exact, filters.refetchType]);
    clearTimeout(this.laterRefetches.get(key));
    const read = () => {
      this.laterRefetches.delete(key);
      if (this.laterRefetches.size === 0) void keyValueStore.removeItem(LATE_UNTIL).catch(ignore);
      // On a slow connection, the request from before may still be running.
      for (const query of this.findFetching(filters as InvalidateQueryFilters))
        void this.refetchAfterResponse(query, filters);
      void super.invalidateQueries(filters, { cancelRefetch: false });
    };
    // Waits for a moment that all changes share, so that a query that several of them affect is loaded once.
    const untilNextBatch = BATCH_MS - (Date.now() % BATCH_MS);
    this.laterRefetches.set(key, setTimeout(read, LAG_MS + untilNextBatch));
  }

  /** If the page was reloaded right after a change, its first responses may be stale too. */
  override mount() {
    super.mount();
    loadRecentWrites().catch(ignore);
    keyValueStore
      .getItem(LATE_UNTIL)
      .then((until) => Number(until) > Date.now() && this.refetchLater([], {}))
      .catch(ignore);
  }

  override clear() {
    for (const timer of this.laterRefetches.values()) clearTimeout(timer);
    this.laterRefetches.clear();
    super.clear();
  }
}

/** All server data that the screens show. */
export const queryClient = new SharedQueryClient({
  queryCache: new SharedQueryCache({
    /**
     * Removes the cached copy of a record that no longer exists. Otherwise the screen would go on showing it,
     * and hide the error.
     */
    onError(error, query) {
      if (isGone(error)) query.setState({ data: undefined, dataUpdatedAt: 0 });
    },
  }),
  defaultOptions: {
    queries: {
      staleTime: 2 * 60_000,
      gcTime: 15 * 60_000,
      refetchOnWindowFocus: false,
      retry: (failuresBefore, error) => failuresBefore < 1 && !isGone(error),
      retryDelay: (failuresBefore) => Math.min(1000 * 2 ** failuresBefore, 30_000),
      // Doesn't wait for the network if the browser says that it is offline: a service on this machine can
      // still be reached, and a request that can't be sent must fail visibly.
      networkMode: 'always',
      refetchOnReconnect: true,
    },
    mutations: { retry: false, networkMode: 'always' },
  },
});

/**
 * A `refetchInterval` for data that the app can't do without. Nothing else would retry while the user stays
 * on one screen.
 */
export const askAgainAfterFailure = ({ state }: { state: { status: string } }) =>
  state.status === 'error' && 30_000;

/**
 * Loads everything below the given keys again, for a refresh by the user. What isn't on screen is loaded when
 * it is next shown. A screen gives the keys of all its tabs, or one of them would show news that another
 * doesn't have.
 */
export const readAgain = (...queryKeys: QueryKey[]) =>
  Promise.all(
    queryKeys.map((queryKey) => queryClient.invalidateQueries({ queryKey }, { cancelRefetch: false })),
  );

/**
 * Call this after a deletion. Screens that show the record ask for it again, and so learn that it is gone.
 */
export function forgetRecord(...queryKeys: QueryKey[]) {
  for (const queryKey of queryKeys) {
    queryClient.removeQueries({ queryKey, type: 'inactive' });
    void queryClient.invalidateQueries({ queryKey });
  }
}
