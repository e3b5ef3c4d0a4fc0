import { settings } from '@/services/settings';
import { parseUrl, siteName } from '@/services/urls';

const ownHosts = [
  settings.webOrigin,
  settings.publicSiteHost,
  ...Object.values(settings.regions).map(({ url }) => url),
].flatMap((address) => siteName(address) || []);

const isBelow = (host: string, domain: string) => host === domain || host.endsWith(`.${domain}`);

/** Returns the site that would learn of a request for this URL. Null for the service itself and for local files. */
export function foreignSiteOf(url: string): string | null {
  // Android's "content://media/1" has a host, too.
  if (/^(?:content|file|ph):/i.test(url)) return null;
  // Browsers load "https://own.example\@a.example" from own.example, and iPhones from a.example.
  const hosts = [url, url.replaceAll('\\', '%5C')].map(
    // Browsers load "//a.example/b.png" from a.example.
    (address) => siteName(address) ?? siteName(parseUrl(address, settings.webOrigin)?.href),
  );
  return hosts.find((host) => host && !ownHosts.some((own) => isBelow(host, own))) ?? null;
}

/** In Safari and on phones, "https://*" is an address, too. In a policy, it would mean all sites. */
export const isHostName = (site: string) => /^[\w.-]{1,100}$/.test(site);

const toSources = (hosts: string[]) =>
  hosts.flatMap((host) => [`https://${host}:*`, `http://${host}:*`]).join(' ');

/** For a content security policy. */
export const policySources = (sites: string[]) =>
  toSources(sites.filter(isHostName).flatMap((site) => [site, `www.${site}`]));

/** The service itself, with its subdomains. */
export const OWN_SOURCES = toSources(ownHosts.flatMap((host) => [host, `*.${host}`]));

/**
 * Returns the site that is named below an image, or null for the service's own images. These include all files in the
 * storage, where others can have a subdomain, too.
 */
export function imageAttributionDomain(url: string): string | null {
  const site = foreignSiteOf(url);
  return site && !isBelow(site, settings.storageDomain) ? site : null;
}
