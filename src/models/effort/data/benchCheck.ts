/*
 * Turns unsaved choices into a cached query and reduces its state to busy, failed or checked. The
 * choices passed in are compared by identity with their delayed copy, so a caller must keep the
 * same object between renders, or the status stays busy.
 */
import { useQuery } from '@tanstack/react-query';
import { queryKeys } from '@/services/queryKeys';
import { useAuth } from '@/services/session/AuthProvider';
import { useDebounced } from '@/ui/hooks/useDebounced';
import type { HarnessBenchChoices } from './benchChoices';
import { fetchHarnessBench } from './harnessBench';
import type { HarnessBench } from './parseHarnessBench';

export type BenchCheck =
  { status: 'busy' } | { status: 'failed'; retry: () => void } | { status: 'checked'; result: HarnessBench };

const PAUSE_MS = 180;

/** Asks the service which models it would use with the unsaved choices. The result never belongs to earlier choices. */
export function useBenchCheck(choices: HarnessBenchChoices | null, enabled: boolean): BenchCheck {
  const { user } = useAuth();
  const draft = useDebounced(choices, PAUSE_MS);
  const { data, isFetching, isError, refetch } = useQuery({
    queryKey: queryKeys.harnessBench.draft(user?.id, draft),
    queryFn: ({ signal }) => fetchHarnessBench({ effort: 'custom', draft: draft ?? undefined, signal }),
    enabled: enabled && draft !== null,
    staleTime: 30_000,
    gcTime: 60_000,
  });

  // `isFetching` also covers a reload or a retry, so neither old data nor an old error shows
  // meanwhile.
  if (draft !== choices || isFetching) return { status: 'busy' };
  if (isError) return { status: 'failed', retry: () => refetch() };
  // No data here means that the query hasn't run, as with null choices.
  return data ? { status: 'checked', result: data } : { status: 'busy' };
}
