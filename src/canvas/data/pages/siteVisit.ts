import { createStore } from '@/services/createStore';
import { openOutside } from '@/services/links/links';
import { asRecord, asText } from '@/services/parse';
import { getAppBaseUrl } from '@/services/requests';
import { getCurrentSession, refreshSession } from '@/services/session/session';
import { toOrigin } from './pagePolicy';

// Shows a website that an agent has made. A private one redirects to the service, which returns a URL that lets the
// user in (a "hand-off").

const MAX_HAND_OFFS = 2;

/** Returns a URL that may be shown as a live site: on the web, without credentials, and not on this device. */
export function framablePreviewUrl(value: unknown): string | null {
  const url = asText(value)?.trim() ?? '';
  const authority = /^https?:\/\/([^/?#]+)(?:\/[^#]*)?(?:#.*)?$/i.exec(url)?.[1];
  if (!authority || authority.includes('@')) return null;
  return /(?:^|\.)(?:localhost|127\.0\.0\.1|0\.0\.0\.0|\[::1\])(?::\d+)?$/i.test(authority) ? null : url;
}

/** Returns null unless the URL is on the web. */
export const hostOf = (url: string) => /^https?:\/\/([^/?#]*)/i.exec(url)?.[1]?.toLowerCase() ?? null;

const isOwnSiteAccessUrl = (url: string) =>
  url.toLowerCase().startsWith(`${toOrigin(getAppBaseUrl())?.toLowerCase()}/api/sites/access?`);

async function fetchSiteHandoff(accessUrl: string) {
  const token = ((await getCurrentSession()) ?? (await refreshSession()))?.access_token;
  if (!token) return null;
  const response = await fetch(accessUrl, {
    headers: { Authorization: `Bearer ${token}`, Accept: 'application/json' },
  });
  return response.ok ? asText(asRecord(await response.json()).url) : null;
}

export type SiteState = { status: 'loading' | 'shown' | 'failed'; address: string };

/** A new visit starts over, unaffected by late responses to this one. */
export function createSiteVisit(previewUrl: string) {
  const state = createStore<SiteState>({ status: 'loading', address: previewUrl });
  const isOnSite = (url: string) => hostOf(url) === hostOf(previewUrl);
  const fail = () => state.set((site) => ({ ...site, status: 'failed' }));
  let handOffs = 0;

  async function handOff(accessUrl: string) {
    const address = ++handOffs > MAX_HAND_OFFS ? null : await fetchSiteHandoff(accessUrl).catch(() => null);
    if (address && isOnSite(address)) state.set((site) => ({ ...site, address }));
    else fail();
  }

  return {
    previewUrl,
    state,
    fail,
    noteLoaded: () => state.set((site) => (site.status === 'loading' ? { ...site, status: 'shown' } : site)),
    /** Keeps the visit on its site. Other links open outside the app if the user has pressed them (`isByUser`). */
    shouldLoad(url: string, isByUser: () => Promise<boolean>) {
      if (!url || /^(?:about:|#)/.test(url) || isOnSite(url)) return true;
      if (isOwnSiteAccessUrl(url)) handOff(url);
      else if (hostOf(url) !== null) openOutside(url, isByUser());
      return false;
    },
  };
}
