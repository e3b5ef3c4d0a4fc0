import { settings } from '@/services/settings';
import { parseUrl } from '@/services/urls';

// Finds the URL under which others can open a published artifact: its own page, or the website it belongs to.

type MaybeText = string | null | undefined;

const SLUG = /^[a-z0-9](?:[a-z0-9-]{1,61}[a-z0-9])?$/;
/** The name of a preview, which isn't a published site. */
const PREVIEW_SLUG = /^p-[0-9a-f]{24}$/;
const LOOPBACK = /(^|\.)(localhost|127\.0\.0\.1|0\.0\.0\.0|\[::1\])(?::\d+)?$/i;
const PRIVATE_NETWORK = /^(10\.|192\.168\.|172\.(1[6-9]|2\d|3[01])\.)/;

/** `host` may have a port. */
export const isPrivateShareHost = (host: string) => LOOPBACK.test(host) || PRIVATE_NETWORK.test(host);

/** Returns null if others can't open the URL: during development, the service returns internal ones. */
export function publicHttpUrl(text: MaybeText) {
  const url = parseUrl(text?.trim());
  if (!url || !/^https?:$/.test(url.protocol) || isPrivateShareHost(url.host)) return null;
  return url.href.replace(/\/+$/, '');
}

function publishableSiteSlug(text: MaybeText) {
  const slug = text?.trim().toLowerCase() ?? '';
  return SLUG.test(slug) && !PREVIEW_SLUG.test(slug) ? slug : null;
}

const slugFromHost = (address: string) => publishableSiteSlug(parseUrl(address)?.hostname.split('.')[0]);

type Site = { siteUrl?: MaybeText; slug?: MaybeText };

/** Returns the public URL of an artifact's website. */
export function resolveBoundSiteUrl({ siteUrl, slug }: Site) {
  if (!siteUrl) return null;
  // An internal `siteUrl` can't be shared, but the website's name leads to its public URL.
  const name = slugFromHost(siteUrl) ?? publishableSiteSlug(slug);
  return publicHttpUrl(siteUrl) ?? (name && `https://${name}.${settings.publishedSitesDomain}`);
}

export function resolvePublishedShareUrl({
  token,
  apiUrl,
  ...site
}: Site & { token?: MaybeText; apiUrl?: MaybeText }) {
  const slugOrToken = site.slug || token;
  return (
    resolveBoundSiteUrl(site) ??
    publicHttpUrl(apiUrl) ??
    settings.publicShareOrigin + (slugOrToken ? `/a/${slugOrToken}` : '')
  );
}

type ChatWebsite = { site?: { workspaceProjectId?: MaybeText } | null } | null | undefined;

export const resolveShareWorkspaceProjectId = (ownId: MaybeText, chatWebsite: ChatWebsite) =>
  ownId || chatWebsite?.site?.workspaceProjectId || undefined;
