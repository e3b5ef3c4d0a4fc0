import { useQuery } from '@tanstack/react-query';
import { setSignedMediaEnabled } from '@/media/data/signedMedia';
import { callApi } from '@/services/callApi';
import { appInfo } from '@/services/device/system/appInfo';
import { asRecord } from '@/services/parse';
import { retryAfterFailure } from '@/services/queryClient';
import { apiPath } from '@/services/requests';

/** The service's response, whose values are checked before use. */
export type MobileConfig = {
  androidStoreUrl?: unknown;
  androidMinVersionCode?: unknown;
  androidLatestVersionCode?: unknown;
  signedMediaEnabled?: unknown;
};

export type VersionGate =
  { status: 'ok' } | { status: 'updateAvailable' | 'updateRequired'; storeUrl: string };

export const OK_GATE: VersionGate = { status: 'ok' };

/**
 * Requested without a token, as signed-out users need it, too. The response also says whether expired links to private
 * media can be renewed.
 */
export async function fetchMobileConfig(): Promise<MobileConfig> {
  const config = await callApi(apiPath`mobile/config`, {
    accessToken: null,
    toError: () => new Error('Failed to fetch mobile config'),
    parse: (body) => asRecord(body) as MobileConfig,
  });
  setSignedMediaEnabled(config.signedMediaEnabled === true);
  return config;
}

/** Returns 0, which sets no limit, unless the value is a whole number above 0. */
const versionCode = (value: unknown) => (Number.isInteger(value) && Number(value) > 0 ? Number(value) : 0);

/** `installedBuild` is the Android build code. Without it, the app isn't blocked. */
export function resolveVersionGate(
  config: MobileConfig | undefined,
  installedBuild: string | null,
): VersionGate {
  const storeUrl = config?.androidStoreUrl;
  const installed = Number.parseInt(installedBuild ?? '', 10);
  if (typeof storeUrl !== 'string' || !storeUrl || !(installed > 0)) return OK_GATE;
  if (installed < versionCode(config?.androidMinVersionCode)) return { status: 'updateRequired', storeUrl };
  if (installed < versionCode(config?.androidLatestVersionCode))
    return { status: 'updateAvailable', storeUrl };
  return OK_GATE;
}

export function useAppVersionGate(): VersionGate {
  const { data } = useQuery({
    queryKey: ['mobile-config'],
    queryFn: fetchMobileConfig,
    staleTime: 5 * 60_000,
    retry: 1,
    refetchInterval: retryAfterFailure,
    // Keeps the response, and so the update screen, when the user changes.
    meta: { isPublic: true },
  });
  return resolveVersionGate(data, appInfo.androidBuildCode);
}
