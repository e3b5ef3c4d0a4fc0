import { settings } from '@/services/settings';
import { parseUrl, siteName } from '@/services/urls';

const ownHosts = [
  settings.webOrigin,
  settings.publicSiteHost,
  `https://${settings.storageDomain}`,
  ...Object.values(settings.regions).map(({ url }) => url),
].flatMap((address) => siteName(address) || []);

/** Returns the site from which an image comes, or null for the service's own images. */
export function imageAttributionDomain(url: string): string | null {
  // Browsers load "//a.example/b.png" from a.example.
  const host = siteName(url) ?? siteName(parseUrl(url, settings.webOrigin)?.href);
  return host && !ownHosts.some((own) => host === own || host.endsWith(`.${own}`)) ? host : null;
}
