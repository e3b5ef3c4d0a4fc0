import { onlineManager, useQuery } from '@tanstack/react-query';
import { callApi } from '@/services/callApi';
import { createStore, useStore } from '@/services/createStore';
import { asRecords, asText } from '@/services/parse';
import { apiPath } from '@/services/requests';
import { getCurrentSession } from '@/services/session/session';

export type AffectedFeature = {
  feature: string;
  /** "outage", "degraded", or a status that the app doesn't know yet. */
  status: string;
};
export type ServiceHealthReport = { affectedFeatures: AffectedFeature[] };

const requests = createStore({
  /** Until one request has succeeded, failures show no banner: the connection may be at fault. */
  hasEverSucceeded: false,
  /** The failures since the last success. React Query's own count begins again with each poll. */
  failureCount: 0,
});

export async function fetchServiceHealth(): Promise<ServiceHealthReport> {
  const session = await getCurrentSession();
  const { affectedFeatures } = await callApi(apiPath`health/services`, {
    accessToken: session?.access_token ?? null,
    toError: () => new Error('Failed to fetch service health'),
  }).catch((error) => {
    // Another banner says that the device is offline.
    if (onlineManager.isOnline())
      requests.set((current) => ({ ...current, failureCount: current.failureCount + 1 }));
    throw error;
  });
  requests.set({ hasEverSucceeded: true, failureCount: 0 });
  return {
    affectedFeatures: asRecords(affectedFeatures, ({ feature, status }) => ({
      feature: asText(feature) ?? '',
      status: asText(status) ?? '',
    })),
  };
}

export type ServiceHealthState = {
  affectedFeatures: AffectedFeature[];
  failureCount: number;
  hasEverSucceeded: boolean;
};

export function useServiceHealth(): ServiceHealthState {
  const { data } = useQuery({
    queryKey: ['service-health'],
    queryFn: fetchServiceHealth,
    refetchInterval: 60_000,
    staleTime: 30_000,
    retry: 1,
    // The response is the same for every user.
    meta: { isPublic: true },
  });
  return { affectedFeatures: data?.affectedFeatures ?? [], ...useStore(requests) };
}

/** Identifies a set of affected features, whatever their order. */
export const healthSignature = (features: AffectedFeature[]) =>
  features
    .map(({ feature, status }) => `${feature}:${status}`)
    .sort()
    .join('|');

const FAILURES_THAT_SHOW = 3;

/** Whether there is a problem that the user hasn't dismissed. */
export function isHealthBannerVisible(health: ServiceHealthState, dismissedSignature: string | null) {
  const persistentFailure = health.hasEverSucceeded && health.failureCount >= FAILURES_THAT_SHOW;
  if (health.affectedFeatures.length === 0 && !persistentFailure) return false;
  return dismissedSignature !== healthSignature(health.affectedFeatures);
}
