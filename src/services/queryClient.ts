import { QueryClient } from '@tanstack/react-query';

/** All server data that screens show, for the whole process. */
export const queryClient = new QueryClient({
  defaultOptions: {
    queries: {
      staleTime: 2 * 60_000,
      gcTime: 15 * 60_000,
      refetchOnWindowFocus: false,
      retry: 1,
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
