import { useQuery, useQueryClient } from '@tanstack/react-query';
import { useEffect, useEffectEvent } from 'react';
import { keptRecords } from '@/services/kept';
import { asRecord } from '@/services/parse';
import { queryKeys } from '@/services/queryKeys';

/** Maps a URL to whether a press has allowed it to load. */
type Held = Record<string, unknown>;

const kept = keptRecords('marrowtide:heldMedia:', { days: 365 });

/**
 * Returns which of the `foreign` URLs may only be loaded after a press. Null until the device's record has been read.
 *
 * An email that the assistant reads can make it put private data into the URL of an image. Loading that image would
 * send the data to a stranger. So if the reply may depend on other people's texts (`holds`), nothing from other sites
 * is loaded automatically. The device remembers the decision for each URL.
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
    // Another tab may have stored other URLs since.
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
