import { settings } from '@/services/settings';

const ownHosts = [
  settings.webOrigin,
  settings.publicSiteHost,
  `https://${settings.storageDomain}`,
  ...Object.values(settings.regions).map(({ url }) => url),
].flatMap((address) => readHost(address) ?? []);

/** The site that an image comes from; null for the service's own images. */
export function imageAttributionDomain(url: string): string | null {
  const host = readHost(url);
  return host && !ownHosts.some((own) => host === own || host.endsWith(`.${own}`)) ? host : null;
}

function readHost(url: string): string | null {
  return URL.canParse(url) ? new URL(url).hostname.toLowerCase().replace(/^www\./, '') || null : null;
}
