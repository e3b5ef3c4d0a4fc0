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
let passedOn: string | undefined;

const ignore = () => {};

/**
 * Stores the recent writes for this page after a reload, and for the browser's next tab. Without them, both
 * would trust a stale response.
 */
function passWritesOn() {
  const recent = writeMemory.current?.passOn();
  passedOn = recent && JSON.stringify(recent);
  if (passedOn) keyValueStore.setItem(RECENT_WRITES, passedOn).catch(ignore);
}

async function takeWritesOver() {
  const left = await keyValueStore.getItem(RECENT_WRITES);
  if (left === null) return;
  if (left !== passedOn) writeMemory.left = parseJson(left);
  await keyValueStore.removeItem(RECENT_WRITES);
}

focusManager.subscribe((isFocused) => {
  if (isFocused) takeWritesOver().catch(ignore);
  else passWritesOn();
});

/** Whether the service no longer has the record, or never had it. */
export function isGone(error: unknown) {
  const { httpStatus, code } = asRecord(error);
  // Supabase's table API reports a missing row with this code.
  return httpStatus === 404 || code === 'PGRST116';
}

/** Applies recent writes to data from the service. Returns null if the record was just deleted. */
const newestOf = <Data>(key: QueryKey, read: Data) =>
  writeMemory.current ? writeMemory.current.newest(key, read) : read;

/** Notes what the app itself writes into the cache, and applies it to stale data from the service. */
class SharedQueryCache extends QueryCache {
  override add(query: Query) {
    const { setData } = query;
    query.setData = (data, options) => {
      if (!options?.manual) return setData.call(query, newestOf(query.queryKey, data), options);
      writeMemory.current?.noteWrite(query.queryKey, query.state.data, data);
      return setData.call(query, data, options);
    };
    super.add(query);
  }
}

const MOMENT_MS = 2000;

/**
 * Prevents two kinds of stale data that react-query alone would show. A query's first response may have been
 * requested before the query was invalidated. And for a few seconds after a change, the service may still
 * answer without it.
 */
class SharedQueryClient extends QueryClient {
  private laterReads = new Map<string, ReturnType<typeof setTimeout>>();

  /**
   * Applies recent writes, because react-query returns the bare response here, and not what the cache has
   * made of it.
   */
  override fetchQuery: QueryClient['fetchQuery'] = async (options) =>
    newestOf(options.queryKey, await super.fetchQuery(options));

  /**
   * Loads a query again if its first response may be stale. A refresh by the user cancels no requests
   * (`cancelRefetch: false`), and is content with that response.
   */
  override async invalidateQueries<Key extends QueryKey>(
    filters?: InvalidateQueryFilters<Key>,
    options?: InvalidateOptions,
  ) {
    if (filters?.queryKey && options?.cancelRefetch !== false) this.readOnceMore(filters.queryKey, filters);
    const firstReads = this.findReading({ type: 'active', ...filters }).filter(
      ({ state }) => state.data === undefined,
    );
    await Promise.all([
      super.invalidateQueries(filters, options),
      ...(options?.cancelRefetch === false
        ? []
        : firstReads.map((query) => this.readAfterAnswer(query, filters))),
    ]);
  }

  private findReading = (filters?: QueryFilters<QueryKey>) =>
    this.getQueryCache().findAll({ ...filters, fetchStatus: 'fetching' });

  /** Loads a query again after its running request, which may have been sent before the change. */
  private readAfterAnswer = ({ queryKey, promise }: Query, { refetchType }: InvalidateQueryFilters = {}) =>
    promise?.then(
      () => super.invalidateQueries({ queryKey, exact: true, refetchType }, { cancelRefetch: false }),
      ignore,
    );

  /** Loads the queries again once every response of the service shows the change. */
  private readOnceMore<Key extends QueryKey>(queryKey: Key, filters: InvalidateQueryFilters<Key>) {
    void keyValueStore.setItem(LATE_UNTIL, `${Date.now() + LAG_MS}`).catch(ignore);
    const key = hashKey([queryKey, filters.exact, filters.refetchType]);
    clearTimeout(this.laterReads.get(key));
    const read = () => {
      this.laterReads.delete(key);
      if (this.laterReads.size === 0) void keyValueStore.removeItem(LATE_UNTIL).catch(ignore);
      // On a slow connection, the request from before may still be running.
      for (const query of this.findReading(filters as InvalidateQueryFilters))
        void this.readAfterAnswer(query, filters);
      void super.invalidateQueries(filters, { cancelRefetch: false });
    };
    // Waits for a moment that all changes share, so that a query that several of them affect is loaded once.
    const moment = MOMENT_MS - (Date.now() % MOMENT_MS);
    this.laterReads.set(key, setTimeout(read, LAG_MS + moment));
  }

  /** If the page was reloaded right after a change, its first responses may be stale too. */
  override mount() {
    super.mount();
    takeWritesOver().catch(ignore);
    keyValueStore
      .getItem(LATE_UNTIL)
      .then((until) => Number(until) > Date.now() && this.readOnceMore([], {}))
      .catch(ignore);
  }

  override clear() {
    for (const timer of this.laterReads.values()) clearTimeout(timer);
    this.laterReads.clear();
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
