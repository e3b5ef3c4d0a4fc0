import {
  type InvalidateOptions,
  type InvalidateQueryFilters,
  type Query,
  QueryCache,
  QueryClient,
  type QueryKey,
} from '@tanstack/react-query';
import { asRecord } from './parse';

/** The service no longer has the record, or never had it. */
export function isGone(error: unknown) {
  const { httpStatus, code } = asRecord(error);
  // The platform's tables tell by a code that a single row isn't there.
  return httpStatus === 404 || code === 'PGRST116';
}

/** Left alone, react-query takes a first answer for new, even if its list was invalidated after it was asked for. */
class SharedQueryClient extends QueryClient {
  /** Such an answer is shown, and then read again. "Refresh", which cancels nothing, is content with it. */
  override async invalidateQueries<Key extends QueryKey>(
    filters?: InvalidateQueryFilters<Key>,
    options?: InvalidateOptions,
  ) {
    const firstReads = this.getQueryCache()
      .findAll({ type: 'active', ...filters })
      .filter(({ state }) => state.fetchStatus === 'fetching' && state.data === undefined);
    const readAgain = ({ queryKey, promise }: Query) =>
      promise?.then(
        () =>
          super.invalidateQueries(
            { queryKey, exact: true, refetchType: filters?.refetchType },
            { cancelRefetch: false },
          ),
        () => {},
      );
    await Promise.all([
      super.invalidateQueries(filters, options),
      ...(options?.cancelRefetch === false ? [] : firstReads.map(readAgain)),
    ]);
  }
}

/** All server data that screens show, for the whole process. */
export const queryClient = new SharedQueryClient({
  queryCache: new QueryCache({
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
