import { useQuery } from '@tanstack/react-query';
import { type EffortLevel, getEffortDial, useEffortDial } from '@/models/stores/effortDial';
import { callApi } from '@/services/callApi';
import { makeSure } from '@/services/makeOnce';
import { queryClient, retryAfterFailure } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { newest, noteWrite } from '@/services/recentWrites';
import { apiPath } from '@/services/requests';
import { untilUserChange } from '@/services/session/userChange';
import type { HarnessBenchChoices } from './benchChoices';
import { type HarnessBench, parseHarnessBench, type RoleEntry } from './parseHarnessBench';

// The harness is the part of the service that writes replies. Its "bench" says which model does which part of a turn,
// for each effort level.

type BenchRequest = {
  effort?: EffortLevel;
  /** Unsaved choices to try. */
  draft?: HarnessBenchChoices;
  signal?: AbortSignal;
};

const STORED_KEY = [...queryKeys.harnessBench.all, 'stored'];

export async function fetchHarnessBench({ effort, draft, signal }: BenchRequest = {}): Promise<HarnessBench> {
  const bench = await callApi(apiPath`harness/bench`, {
    query: { effort, draft: draft && JSON.stringify(draft) },
    signal,
    parse: parseHarnessBench,
  });
  // For a few seconds after a save, the service may return the old choices.
  return { ...bench, stored: newest(STORED_KEY, bench.stored) };
}

/** Changes the newest choices, as another device may have changed the rest. */
export async function changeHarnessBench(
  change: (stored: HarnessBenchChoices) => HarnessBenchChoices,
  signal?: AbortSignal,
) {
  const userChange = untilUserChange();
  const { stored } = await fetchHarnessBench({ signal });
  const choices = change(stored);
  await makeSure(() =>
    callApi(apiPath`user/profile`, { method: 'PATCH', body: { harness_bench: choices }, signal }),
  );
  if (userChange.aborted) return;
  noteWrite(STORED_KEY, stored, choices);
  // A reload may be slow or fail, so the cache is updated at once.
  queryClient.setQueriesData<HarnessBench>(
    { queryKey: queryKeys.harnessBench.all },
    (bench) => bench && { ...bench, stored: choices },
  );
}

export function useHarnessBench(enabled = true) {
  const effort = useEffortDial();
  return useQuery({
    queryKey: queryKeys.harnessBench.level(effort),
    queryFn: ({ signal }) => fetchHarnessBench({ effort, signal }),
    staleTime: 60_000,
    // Until the saved level is known, messages are sent with the default one.
    refetchInterval: retryAfterFailure,
    enabled,
  });
}

export const invalidateHarnessBench = () =>
  queryClient.invalidateQueries({ queryKey: queryKeys.harnessBench.all });

/** The service calls the main model the driver. */
export const findMainModel = (roles: RoleEntry[] = []) => roles.find(({ role }) => role === 'driver');

/** Returns `fallback` if the bench doesn't contain the level's main model. */
export function modelIdForHarnessTurn<Fallback extends string | null | undefined>(
  bench: HarnessBench | undefined,
  effort: EffortLevel,
  fallback: Fallback,
): string | Fallback {
  // `mainModels` has the models of all levels, and `preview` only those of the bench's own level.
  const mainEntry = bench?.mainModels[effort];
  const roles = mainEntry?.roles ?? (bench?.effort === effort ? bench.preview.roles : undefined);
  return mainEntry?.model ?? findMainModel(roles)?.model ?? fallback;
}

/** The model to name under a new reply until the service reports one. Only reads cached data. */
export function expectedTurnModel<Fallback extends string | null | undefined>(fallback: Fallback) {
  const effort = getEffortDial();
  const bench = queryClient.getQueryData<HarnessBench>(queryKeys.harnessBench.level(effort));
  return modelIdForHarnessTurn(bench, effort, fallback);
}
