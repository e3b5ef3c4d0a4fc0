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

/** Kept by the device: until when the service may answer as before the last change. */
const LATE_UNTIL = 'late-until';

/** Kept by the device while the app is away: what has just been written. */
const RECENT_WRITES = 'recent-writes';
let passedOn: string | undefined;

const ignore = () => {};

/** A page that is loaded anew, and the browser's next tab, would take an older answer for the truth. */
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

/** The service no longer has the record, or never had it. */
export function isGone(error: unknown) {
  const { httpStatus, code } = asRecord(error);
  // The platform's tables tell by a code that a single row isn't there.
  return httpStatus === 404 || code === 'PGRST116';
}

/** Null where it was just deleted. */
const newestOf = <Data>(key: QueryKey, read: Data) =>
  writeMemory.current ? writeMemory.current.newest(key, read) : read;

/** Notes what the app itself puts into the cache, and lays it over what comes from the service and is older. */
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
 * Left alone, react-query takes a first answer for new, even if its list was invalidated after it was asked for; and
 * any answer after a change, though the service may not show the change yet.
 */
class SharedQueryClient extends QueryClient {
  private laterReads = new Map<string, ReturnType<typeof setTimeout>>();

  /** Of itself it gives the answer, not what the cache has made of it. */
  override fetchQuery: QueryClient['fetchQuery'] = async (options) =>
    newestOf(options.queryKey, await super.fetchQuery(options));

  /** Such an answer is shown, and then read again. "Refresh", which cancels nothing, is content with it. */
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

  /** What it is answered now may have been asked for before the change. */
  private readAfterAnswer = ({ queryKey, promise }: Query, { refetchType }: InvalidateQueryFilters = {}) =>
    promise?.then(
      () => super.invalidateQueries({ queryKey, exact: true, refetchType }, { cancelRefetch: false }),
      ignore,
    );

  /** When every answer shows the change. */
  private readOnceMore<Key extends QueryKey>(queryKey: Key, filters: InvalidateQueryFilters<Key>) {
    void keyValueStore.setItem(LATE_UNTIL, `${Date.now() + LAG_MS}`).catch(ignore);
    const key = hashKey([queryKey, filters.exact, filters.refetchType]);
    clearTimeout(this.laterReads.get(key));
    const read = () => {
      this.laterReads.delete(key);
      if (this.laterReads.size === 0) void keyValueStore.removeItem(LATE_UNTIL).catch(ignore);
      // On a slow line.
      for (const query of this.findReading(filters as InvalidateQueryFilters))
        void this.readAfterAnswer(query, filters);
      void super.invalidateQueries(filters, { cancelRefetch: false });
    };
    // At the same moment as others, so that a query that several changes have touched is read once.
    const moment = MOMENT_MS - (Date.now() % MOMENT_MS);
    this.laterReads.set(key, setTimeout(read, LAG_MS + moment));
  }

  /** What a page reads that is loaded anew right after a change may be from before it too. */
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

/** All server data that screens show, for the whole process. */
export const queryClient = new SharedQueryClient({
  queryCache: new SharedQueryCache({
    /** What no longer exists wins over an older copy of it: whoever shows the record hears of it. */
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
      // A browser that calls itself offline still reaches a service on this machine, and a request
      // that can't be sent must fail visibly instead of waiting for the network.
      networkMode: 'always',
      refetchOnReconnect: true,
    },
    mutations: { retry: false, networkMode: 'always' },
  },
});

/** `refetchInterval` for what the app can't do without: nothing else would ask while the user stays on a screen. */
export const askAgainAfterFailure = ({ state }: { state: { status: string } }) =>
  state.status === 'error' && 30_000;

/**
 * For "Refresh": what lies below the keys is read again, or where it isn't on screen now, when it next is. A screen
 * names all that its title does, or one of its tabs would tell of news that another doesn't have.
 */
export const readAgain = (...queryKeys: QueryKey[]) =>
  Promise.all(
    queryKeys.map((queryKey) => queryClient.invalidateQueries({ queryKey }, { cancelRefetch: false })),
  );

/** After a deletion: what shows the record asks for it again, and hears that it is gone. */
export function forgetRecord(...queryKeys: QueryKey[]) {
  for (const queryKey of queryKeys) {
    queryClient.removeQueries({ queryKey, type: 'inactive' });
    void queryClient.invalidateQueries({ queryKey });
  }
}
