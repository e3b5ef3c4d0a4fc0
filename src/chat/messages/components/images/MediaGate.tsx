import { useQuery, useQueryClient } from '@tanstack/react-query';
import Download from 'lucide-react-native/icons/download';
import { createContext, type PropsWithChildren, use, useEffect, useEffectEvent } from 'react';
import { foreignSiteOf, policySources } from '@/chat/messages/data/imageAttribution';
import { IMAGE_HOSTS, isPublicImage } from '@/chat/messages/data/images';
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { useCopy } from '@/i18n/useCopy';
import { deviceRecords } from '@/services/deviceRecords';
import { MayLoadMedia } from '@/services/links/useProtectedMedia';
import { asRecord } from '@/services/parse';
import { queryKeys } from '@/services/queryKeys';
import { signedInUserId } from '@/services/session/userChange';
import { siteName } from '@/services/urls';
import { SiteRow } from './SiteRow';

/*
 * An email may tell the assistant to put private data into the URL of an image (prompt injection). Loading it would send
 * the data to a stranger. So everything that the assistant has written is inside a `MediaGate`: each reply, its plan,
 * the canvas with its documents, and the files of a project.
 * - `useProtectedMedia` asks it before it loads a picture, a video or a sound. Until the user allows them, media from
 *   other sites stay empty.
 * - `usePictureSources` returns the allowed sites for a page's content security policy.
 * - `BlockedMediaRow` is the button that allows more.
 */

/**
 * Whether media from a site may load in a chat: true if the user has allowed it, and `SHOWN` if its media were shown
 * before the chat had texts by others. Earlier versions stored this for each URL.
 */
type Decisions = Record<string, unknown>;

const SHOWN = 'shown';

const storedDecisions = deviceRecords('marrowtide:heldMedia:', { days: 365 });

type Gate = {
  /** Whether texts by others may have affected what the assistant has written. Undefined until that is known. */
  isBlocking?: boolean;
  /** Undefined until the stored decisions have been read. */
  decisions?: Decisions;
  allow: (sites: string[], decision?: true | typeof SHOWN) => Promise<void>;
};

const GateContext = createContext<Gate>({ isBlocking: false, decisions: {}, allow: async () => {} });

type MediaGateProps = PropsWithChildren<Pick<Gate, 'isBlocking'> & { chatId?: string | null }>;

export function MediaGate({ chatId, isBlocking, children }: MediaGateProps) {
  const client = useQueryClient();
  const queryKey = queryKeys.heldMedia(chatId);
  const { data: decisions } = useQuery<Decisions>({
    queryKey,
    queryFn: async () => (chatId ? asRecord(await storedDecisions.at(chatId).read()) : {}),
    staleTime: Number.POSITIVE_INFINITY,
    // What was allowed in a chat without an id mustn't hold for the next one.
    ...(!chatId && { gcTime: 0 }),
  });

  async function allow(sites: string[], decision: true | typeof SHOWN = true) {
    const changes = Object.fromEntries(sites.map((site) => [site, decision]));
    client.setQueryData<Decisions>(queryKey, (before) => ({ ...before, ...changes }));
    if (!chatId) return;
    // Another tab may have stored other sites since.
    const record = storedDecisions.at(chatId);
    await record.write({ ...(await record.read()), ...client.getQueryData<Decisions>(queryKey) });
  }

  function mayLoad(url: string) {
    const site = foreignSiteOf(url);
    if (site === null || isPublicImage(url)) return true;
    if (!decisions || isBlocking === undefined) return false;
    return Boolean(decisions[site] ?? decisions[url] ?? !isBlocking);
  }
  return (
    <GateContext value={{ isBlocking, decisions, allow }}>
      <MayLoadMedia value={mayLoad}>{children}</MayLoadMedia>
    </GateContext>
  );
}

/**
 * For web pages, which can also send away what is typed into them. There is no telling what has made the assistant write
 * one, so each may load media only from known sites. Each user allows others once for all pages on this device.
 */
export const PageGate = ({ children }: PropsWithChildren) => (
  <MediaGate chatId={`pages ${signedInUserId()}`} isBlocking>
    <OnceRead>{children}</OnceRead>
  </MediaGate>
);

/** Otherwise, a page would first start without the sites that it may load from, and then again with them. */
const OnceRead = ({ children }: PropsWithChildren) => use(GateContext).decisions && children;

/** Returns the `isBlocking` of the gate around this component. */
export const useIsBlocking = () => use(GateContext).isBlocking;

/** Returns the content security policy's sources for the pictures on a page of the app, or "*". */
export function usePictureSources(): string {
  const { isBlocking, decisions = {} } = use(GateContext);
  if (isBlocking === false) return '*';
  return policySources([...IMAGE_HOSTS, ...Object.keys(decisions).filter((site) => decisions[site])]);
}

/**
 * For addresses that open as a page, inside a `PageGate`. Even on the service's own sites, others publish pages, and their
 * scripts can read what is in the address.
 */
export function useSites() {
  const { decisions, allow } = use(GateContext);
  return {
    /** Whether the user has allowed addresses of this site to open. That doesn't allow its media, hence the slash. */
    mayOpen: (url: string) => decisions?.[`${siteName(url)}/`] === true,
    allowSite: (url: string) => void allow([`${siteName(url)}/`]),
  };
}

const sitesOf = (urls: string[]) => [
  ...new Set(urls.flatMap((address) => (!isPublicImage(address) && foreignSiteOf(address)) || [])),
];

/** Returns which of the URLs only load after a press. */
export function useBlockedMedia(urls: string[]) {
  const { isBlocking, decisions, allow } = use(GateContext);
  const mayLoad = use(MayLoadMedia);
  const blockedUrls = urls.filter((address) => !mayLoad(address));
  const isKnown = decisions !== undefined && isBlocking !== undefined;
  // A site that was shown before the first email may be shown after it, too.
  const newSites = isKnown
    ? sitesOf(urls.filter(mayLoad)).filter((site) => !Object.hasOwn(decisions, site))
    : [];
  const allowNewSites = useEffectEvent(() => void allow(newSites, SHOWN));
  useEffect(() => {
    if (newSites.length > 0) allowNewSites();
  }, [newSites.length]);

  return {
    blockedUrls,
    /** While this is true, all media from other sites are blocked. */
    isReading: !isKnown && blockedUrls.length > 0,
    allow: () => allow(sitesOf(blockedUrls)),
  };
}

type BlockedMediaRowProps = {
  urls: string[];
  /** Those of the URLs that are pictures. By default, all. */
  pictures?: string[];
  /** Called before the media load. May ask the user first, as a page loses what they have written in it. */
  confirm?: (load: () => void) => void;
};

const loadAtOnce = (load: () => void) => load();

/** Names the sites of blocked media, and loads them when pressed. */
export function BlockedMediaRow({ urls, pictures = urls, confirm = loadAtOnce }: BlockedMediaRowProps) {
  const { blockedUrls, isReading, allow } = useBlockedMedia(urls);
  const { text } = useCopy(getChatSecondaryCopy);
  if (isReading || blockedUrls.length === 0) return null;
  const siteNames = sitesOf(blockedUrls).join(', ');
  const hasPicture = blockedUrls.some((address) => pictures.includes(address));
  const name = hasPicture ? text('media.imageFrom', { domain: siteNames }) : siteNames;
  return <SiteRow name={name} endIcon={Download} role="button" onPress={() => confirm(() => void allow())} />;
}
