import { useMutation, useQuery } from '@tanstack/react-query';
import { callApi } from '@/services/callApi';
import type { AuthWindow } from '@/services/device/pages/authBrowser.types';
import { deletion, makeSure } from '@/services/makeOnce';
import { cacheEdit, optimistically } from '@/services/optimistic';
import { asFlag, asText, isRecord } from '@/services/parse';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { apiPath } from '@/services/requests';
import { useHasLasted } from '@/ui/hooks/useHasLasted';
import { emptyIfSignedOut } from '../meetingsApi';
import { type CalendarProvider, connectCalendar, openAuthorizationWindow } from './authorization';

export type CalendarConnection = ReturnType<typeof readConnection>;

type CalendarSettings = Pick<CalendarConnection, 'auto_record_enabled'>;
type ConnectionResponse = { connection: CalendarConnection | null };

export const isSyncingStatus = (status: string | undefined) => status === 'pending' || status === 'syncing';

const readConnection = (connection: Record<string, unknown>) => ({
  /** "pending", "syncing", "synced" or "error". */
  status: asText(connection.status) ?? '',
  status_message: asText(connection.status_message),
  /** "outlook" for Microsoft. Any other value means Google. */
  platform: asText(connection.platform),
  oauth_email: asText(connection.oauth_email) ?? '',
  last_synced_at: asText(connection.last_synced_at),
  auto_record_enabled: asFlag(connection.auto_record_enabled),
});

export const fetchCalendarConnection = (): Promise<ConnectionResponse> =>
  callApi(apiPath`calendar/connection`).then(
    ({ connection }) => ({ connection: isRecord(connection) ? readConnection(connection) : null }),
    emptyIfSignedOut({ connection: null }),
  );

export const disconnectCalendar = () =>
  deletion(() => callApi(apiPath`calendar/connection`, { method: 'DELETE' }));

export const updateCalendarSettings = (body: CalendarSettings) =>
  makeSure(() => callApi(apiPath`calendar/connection/settings`, { method: 'PATCH', body }));

const queryKey = queryKeys.calendar.connection;
const SYNC_POLL_MS = 5000;
const SYNC_TIMEOUT_MS = 120_000;
const SYNC_TIMED_OUT = 'Calendar sync timed out. Please reconnect and try again.';

/** After a sync, the events are refetched too, since they were incomplete until then. */
async function fetchConnectionAndEvents() {
  const before = queryClient.getQueryData<ConnectionResponse>(queryKey);
  const response = await fetchCalendarConnection();
  if (before && before.connection?.status !== 'synced' && response.connection?.status === 'synced')
    refreshEvents();
  return response;
}

const refreshEvents = () => void queryClient.invalidateQueries({ queryKey: queryKeys.calendar.events });

const connectionQuery = {
  queryKey,
  queryFn: fetchConnectionAndEvents,
  staleTime: 30_000,
  refetchOnReconnect: false,
};

const refetch = () => queryClient.invalidateQueries({ queryKey });

function refreshCalendar() {
  void refetch();
  refreshEvents();
}

const settingsEdits = (settings: CalendarSettings) => [
  cacheEdit<ConnectionResponse>(queryKey, ({ connection }) => ({
    connection: connection && { ...connection, ...settings },
  })),
];

const mutationKey = ['calendar', 'settings'];
const optimisticUpdate = optimistically(settingsEdits);

/**
 * Sends changes one after the other. Only the last one refetches the settings, since an earlier refetch could undo the
 * others on screen.
 */
const settingsChange = {
  ...optimisticUpdate,
  mutationKey,
  scope: { id: 'calendar-settings' },
  mutationFn: updateCalendarSettings,
  onSettled(...outcome: Parameters<typeof optimisticUpdate.onSettled>) {
    // `isMutating` still counts the change that is ending.
    if (queryClient.isMutating({ mutationKey }) === 1) optimisticUpdate.onSettled(...outcome);
  },
};

/** Polls while the user links a calendar on another device. */
export const usePollCalendarConnection = () =>
  void useQuery({ ...connectionQuery, refetchInterval: SYNC_POLL_MS });

/** A sync that takes too long is reported as an error. */
export function useCalendarConnection() {
  const { data, isLoading, isError, isFetching } = useQuery(connectionQuery);
  const fetched = data?.connection ?? null;
  const isSyncing = isSyncingStatus(fetched?.status);
  const hasTimedOut = useHasLasted(isSyncing ? 'syncing' : null, SYNC_TIMEOUT_MS);
  // Polls during a sync. This isn't an option of the first query, because `hasTimedOut` depends on its data.
  useQuery({ ...connectionQuery, enabled: isSyncing && !hasTimedOut, refetchInterval: SYNC_POLL_MS });

  const connecting = useMutation({
    mutationFn: ({ provider, window }: { provider: CalendarProvider; window: AuthWindow }) =>
      connectCalendar(provider, window),
    onSuccess: refreshCalendar,
  });
  const disconnecting = useMutation({
    mutationFn: disconnectCalendar,
    onSuccess() {
      // Without a calendar, the events aren't fetched, so the old ones would stay on screen.
      queryClient.setQueryData(queryKeys.calendar.events, { events: [] });
      queryClient.setQueryData<ConnectionResponse>(queryKey, { connection: null });
      refreshCalendar();
    },
  });
  const settings = useMutation(settingsChange);

  const connection =
    fetched && hasTimedOut
      ? { ...fetched, status: 'error', status_message: fetched.status_message ?? SYNC_TIMED_OUT }
      : fetched;

  return {
    connection,
    isLoading,
    isFetching,
    /** True if the request has failed, so that it isn't known whether a calendar is linked. */
    isUnknown: isError && !data,
    isConnected: connection?.status === 'synced' || connection?.status === 'syncing',
    connect: (provider: CalendarProvider) =>
      connecting.mutate({ provider, window: openAuthorizationWindow() }),
    isConnecting: connecting.isPending,
    disconnect: () => disconnecting.mutate(),
    isDisconnecting: disconnecting.isPending,
    updateSettings: settings.mutate,
    refetch,
  };
}
