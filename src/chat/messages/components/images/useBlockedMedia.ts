import { useQuery, useQueryClient } from '@tanstack/react-query';
import { useEffect, useEffectEvent } from 'react';
import { deviceRecords } from '@/services/deviceRecords';
import { asRecord } from '@/services/parse';
import { queryKeys } from '@/services/queryKeys';

/** For each URL, whether the user has allowed it to load. */
type Decisions = Record<string, unknown>;

const storedDecisions = deviceRecords('marrowtide:heldMedia:', { days: 365 });

/**
 * An email may tell the assistant to put private data into the URL of an image (prompt injection). Loading it would
 * send the data to a stranger. So with `isBlocking`, URLs on other sites (`foreignUrls`) only load after a press.
 */
export function useBlockedMedia(
  chatId: string | null | undefined,
  foreignUrls: string[],
  isBlocking: boolean,
) {
  const client = useQueryClient();
  const queryKey = queryKeys.heldMedia(chatId);
  const record = storedDecisions.at(`${chatId}`);
  const { data: decisions } = useQuery<Decisions>({
    queryKey,
    queryFn: async () => asRecord(await record.read()),
    enabled: foreignUrls.length > 0,
    staleTime: Number.POSITIVE_INFINITY,
  });

  async function storeDecision(urls: string[], isAllowed: boolean) {
    const changes = Object.fromEntries(urls.map((address) => [address, isAllowed]));
    client.setQueryData<Decisions>(queryKey, (before) => ({ ...before, ...changes }));
    // Another tab may have stored other URLs since.
    await record.write({ ...(await record.read()), ...client.getQueryData<Decisions>(queryKey) });
  }
  const undecidedUrls =
    decisions && isBlocking ? foreignUrls.filter((address) => !Object.hasOwn(decisions, address)) : [];
  // Keeps these URLs blocked after a restart, when `isBlocking` may be false because the app has forgotten what was
  // pasted.
  const blockUndecidedUrls = useEffectEvent(() => void storeDecision(undecidedUrls, false));
  useEffect(() => {
    if (undecidedUrls.length > 0) blockUndecidedUrls();
  }, [undecidedUrls.length]);

  const isAllowed = (address: string) => decisions?.[address] ?? !isBlocking;
  return {
    /** Null until the stored decisions have been read. */
    blockedUrls: decisions
      ? foreignUrls.filter((address) => !isAllowed(address))
      : foreignUrls.length > 0
        ? null
        : [],
    allow: (addresses: string[]) => storeDecision(addresses, true),
  };
}
