import { useMutation, useQuery, useQueryClient } from '@tanstack/react-query';
import { useEffect } from 'react';
import { queryKeys } from '@/services/queryKeys';
import {
  canUseGptLive,
  fetchLiveVoiceConfig,
  type LiveVoiceConfig,
  setLiveVoiceProvider,
} from '@/voice/engine/liveVoiceConfig';

export const PROVIDER_NAMES = { gemini: 'Gemini Live', 'gpt-live': 'GPT-Live 1' };

export type LiveVoiceProviderState = ReturnType<typeof useLiveVoiceProvider>;

/** Reads and saves the user's choice between Gemini Live and GPT-Live. Requests it again whenever `open` is set. */
export function useLiveVoiceProvider({ open }: { open: boolean }) {
  const client = useQueryClient();
  const { data, isError, isFetching, refetch } = useQuery({
    queryKey: queryKeys.voice.config,
    queryFn: fetchLiveVoiceConfig,
    staleTime: 300_000,
    retry: 1,
  });
  const mutation = useMutation({
    mutationFn: setLiveVoiceProvider,
    async onSuccess(preference) {
      // A request that is still running would bring back the previous choice.
      await client.cancelQueries({ queryKey: queryKeys.voice.config });
      client.setQueryData<LiveVoiceConfig>(
        queryKeys.voice.config,
        (config) => config && { ...config, preference },
      );
    },
  });
  useEffect(() => {
    if (open) refetch();
  }, [open, refetch]);

  return {
    provider: data?.preference ?? null,
    canChoose: canUseGptLive(data),
    hasFailed: isError && !data,
    isFetching,
    refetch,
    /** The provider that is being saved. */
    saving: mutation.isPending ? mutation.variables : null,
    setProvider: mutation.mutateAsync,
  };
}
