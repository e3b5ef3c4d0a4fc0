import { useMutation, useQuery } from '@tanstack/react-query';
import { hasStatus } from '@/services/apiErrors';
import { type ApiCall, callApi } from '@/services/callApi';
import { asFlag, asNumber, asRecord, asText, asTexts, isRecord } from '@/services/parse';
import { queryClient } from '@/services/queryClient';
import { apiPath } from '@/services/requests';

export type BrandKitRecord = ReturnType<typeof readBrandKit>;

const readFace = (face: unknown) => {
  const { family, weight } = asRecord(face);
  return { family: asText(family), weight: asNumber(weight) ?? asText(weight) };
};

const readAsset = (asset: unknown) => ({ publicUrl: asText(asRecord(asset).publicUrl) });

function readBrandKit(kit: Record<string, unknown>) {
  const [assets, colors, typography, voice] = [
    asRecord(kit.assets),
    asRecord(kit.colors),
    asRecord(kit.typography),
    asRecord(kit.voice),
  ];
  return {
    name: asText(kit.name),
    apply_to_images: asFlag(kit.apply_to_images),
    assets: {
      logo_primary: readAsset(assets.logo_primary),
      logo_dark: readAsset(assets.logo_dark),
      logo_mark: readAsset(assets.logo_mark),
    },
    colors: {
      primary: asText(colors.primary),
      accent: asText(colors.accent),
      surface: asText(colors.surface),
      bg: asText(colors.bg),
    },
    typography: {
      heading: readFace(typography.heading),
      body: readFace(typography.body),
      mono: readFace(typography.mono),
    },
    voice: { tone: asTexts(voice.tone), do: asTexts(voice.do) },
  };
}

export const brandKitQueryKey = (contextId: string) => ['brand-kit', contextId];

async function callBrandKit(contextId: string, call: ApiCall) {
  const { brandKit } = await callApi(apiPath`contexts/${contextId}/brand-kit`, {
    ...call,
    deadlineMs: 20_000,
  });
  return isRecord(brandKit) ? readBrandKit(brandKit) : null;
}

const fetchBrandKit = (contextId: string, signal: AbortSignal) =>
  callBrandKit(contextId, {
    signal,
    fallbackMessage: (status) => `Failed to load brand kit (${status})`,
  }).catch((error) => {
    if (hasStatus(error, 404)) return null;
    throw error;
  });

/** Null for a context that has none. */
export const useBrandKit = (contextId: string) =>
  useQuery({
    queryKey: brandKitQueryKey(contextId),
    queryFn: ({ signal }) => fetchBrandKit(contextId, signal),
    enabled: contextId !== '',
  });

export const useUpsertBrandKit = (contextId: string) =>
  useMutation({
    mutationFn: (body: Partial<BrandKitRecord>) =>
      callBrandKit(contextId, {
        method: 'PUT',
        body,
        fallbackMessage: (status) => `Failed to save brand kit (${status})`,
      }),
    onSuccess: (kit) => queryClient.setQueryData(brandKitQueryKey(contextId), kit),
  });
