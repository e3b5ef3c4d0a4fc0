import { useQuery, useQueryClient } from '@tanstack/react-query';
import { useEffect, useEffectEvent } from 'react';
import { keptRecords } from '@/services/kept';
import { asRecord } from '@/services/parse';
import { queryKeys } from '@/services/queryKeys';

/** By address: whether a press has fetched it. */
type Held = Record<string, unknown>;

const kept = keptRecords('marrowtide:heldMedia:', { days: 365 });

/**
 * Which of these `foreign` addresses wait for a press. A mail can have the assistant put private words into a picture's
 * address, so beside others' texts each does (`holds`). The device remembers that. Null until it has told.
 */
export function useHeldMedia(chatId: string | null | undefined, foreign: string[], holds: boolean) {
  const client = useQueryClient();
  const queryKey = queryKeys.heldMedia(chatId);
  const record = kept.at(`${chatId}`);
  const { data: held } = useQuery<Held>({
    queryKey,
    queryFn: async () => asRecord(await record.read()),
    enabled: foreign.length > 0,
    staleTime: Number.POSITIVE_INFINITY,
  });

  async function note(addresses: string[], isFetched: boolean) {
    const changes = Object.fromEntries(addresses.map((address) => [address, isFetched]));
    client.setQueryData<Held>(queryKey, (before) => ({ ...before, ...changes }));
    // Another tab may have noted others.
    await record.write({ ...(await record.read()), ...client.getQueryData<Held>(queryKey) });
  }
  const news = held && holds ? foreign.filter((address) => !Object.hasOwn(held, address)) : [];
  const noteNews = useEffectEvent(() => void note(news, false));
  useEffect(() => {
    if (news.length > 0) noteNews();
  }, [news.length]);

  return {
    waiting: held ? foreign.filter((address) => !(held[address] ?? !holds)) : foreign.length > 0 ? null : [],
    fetch: (addresses: string[]) => note(addresses, true),
  };
}
