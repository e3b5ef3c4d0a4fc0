import { useQuery, useQueryClient } from '@tanstack/react-query';
import Download from 'lucide-react-native/icons/download';
import { createContext, type PropsWithChildren, use, useEffect, useEffectEvent } from 'react';
import { foreignSiteOf } from '@/chat/messages/data/imageAttribution';
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { useCopy } from '@/i18n/useCopy';
import { deviceRecords } from '@/services/deviceRecords';
import { MayLoadMedia } from '@/services/links/useProtectedMedia';
import { asRecord } from '@/services/parse';
import { queryKeys } from '@/services/queryKeys';
import { SiteRow } from './SiteRow';

/*
 * An email may tell the assistant to put private data into the URL of an image (prompt injection). Loading it would send
 * the data to a stranger. So everything that a reply shows is inside a `MediaGate`:
 * - `useProtectedMedia` asks it before it loads a picture, a video or a sound. Until the user allows them, media from
 *   other sites stay empty.
 * - `BlockedMediaRow` is the button that allows them.
 */

/** For each URL, whether the user has allowed it to load. Once they allow one, its whole site is allowed in the chat. */
type Decisions = Record<string, unknown>;

const storedDecisions = deviceRecords('marrowtide:heldMedia:', { days: 365 });

type Gate = {
  isBlocking: boolean;
  /** Undefined until the stored decisions have been read. */
  decisions?: Decisions;
  storeDecision: (urlsOrSites: string[], isAllowed: boolean) => Promise<void>;
};

const GateContext = createContext<Gate>({ isBlocking: true, storeDecision: async () => {} });

type MediaGateProps = PropsWithChildren<{
  chatId?: string | null;
  /** Whether the assistant may have read private texts, which media from other sites could send away. */
  isBlocking: boolean;
}>;

export function MediaGate({ chatId, isBlocking, children }: MediaGateProps) {
  const client = useQueryClient();
  const queryKey = queryKeys.heldMedia(chatId);
  const { data: decisions } = useQuery<Decisions>({
    queryKey,
    queryFn: async () => asRecord(await storedDecisions.at(`${chatId}`).read()),
    staleTime: Number.POSITIVE_INFINITY,
  });

  async function storeDecision(urlsOrSites: string[], isAllowed: boolean) {
    const record = storedDecisions.at(`${chatId}`);
    const changes = Object.fromEntries(urlsOrSites.map((key) => [key, isAllowed]));
    client.setQueryData<Decisions>(queryKey, (before) => ({ ...before, ...changes }));
    // Another tab may have stored other URLs since.
    await record.write({ ...(await record.read()), ...client.getQueryData<Decisions>(queryKey) });
  }

  function mayLoad(url: string) {
    const site = foreignSiteOf(url);
    if (site === null) return true;
    return decisions !== undefined && (decisions[site] ?? decisions[url] ?? !isBlocking) === true;
  }
  return (
    <GateContext value={{ isBlocking, decisions, storeDecision }}>
      <MayLoadMedia value={mayLoad}>{children}</MayLoadMedia>
    </GateContext>
  );
}

/** Whether the gate around this component blocks media from other sites. */
export const useIsBlocking = () => use(GateContext).isBlocking;

/** Returns which of the URLs only load after a press. */
export function useBlockedMedia(urls: string[]) {
  const { decisions, storeDecision } = use(GateContext);
  const mayLoad = use(MayLoadMedia);
  const blockedUrls = urls.filter((address) => !mayLoad(address));
  const undecidedUrls = decisions ? blockedUrls.filter((address) => !Object.hasOwn(decisions, address)) : [];
  // Keeps these URLs blocked after a restart, when `isBlocking` may be false because the app has forgotten what was
  // pasted.
  const blockUndecidedUrls = useEffectEvent(() => void storeDecision(undecidedUrls, false));
  useEffect(() => {
    if (undecidedUrls.length > 0) blockUndecidedUrls();
  }, [undecidedUrls.length]);

  return {
    blockedUrls,
    /** While the stored decisions are being read, all media from other sites are blocked. */
    isReading: decisions === undefined && blockedUrls.length > 0,
    allow: () =>
      storeDecision(
        blockedUrls.flatMap((address) => foreignSiteOf(address) ?? []),
        true,
      ),
  };
}

type BlockedMediaRowProps = {
  urls: string[];
  /** Those of the URLs that are pictures. By default, all. */
  pictures?: string[];
};

/** Names the sites of blocked media, and loads them when pressed. */
export function BlockedMediaRow({ urls, pictures = urls }: BlockedMediaRowProps) {
  const { blockedUrls, isReading, allow } = useBlockedMedia(urls);
  const { text, formatNumber } = useCopy(getChatSecondaryCopy);
  if (isReading || blockedUrls.length === 0) return null;
  const sites = [...new Set(blockedUrls.map(foreignSiteOf))];
  const siteNames = sites.length > 2 ? `${sites[0]} +${formatNumber(sites.length - 1)}` : sites.join(', ');
  const hasPicture = blockedUrls.some((address) => pictures.includes(address));
  return (
    <SiteRow
      name={hasPicture ? text('media.imageFrom', { domain: siteNames }) : siteNames}
      endIcon={Download}
      role="button"
      onPress={() => void allow()}
    />
  );
}
