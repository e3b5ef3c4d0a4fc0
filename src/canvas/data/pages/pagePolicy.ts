import { removeSecondImages } from '@/chat/messages/data/images';
import { settings } from '@/services/settings';
import { SCRIPT_HOSTS } from './pageLibraries';

export const toOrigin = (url: string) => /^https?:\/\/[^/]+/i.exec(url.trim())?.[0] ?? null;

const serviceOrigins = [toOrigin(settings.webOrigin), toOrigin(settings.regions.sg.url)];
/** Any HTTPS address, and a service on the developer's machine, which has no HTTPS. */
const mediaSources = [
  "'self'",
  'data:',
  'blob:',
  'https:',
  ...serviceOrigins.filter((origin) => origin?.startsWith('http:')),
];
const inlineSources = ["'self'", "'unsafe-inline'"];

const DIRECTIVES = {
  'default-src': inlineSources,
  'script-src': [
    ...inlineSources,
    "'unsafe-eval'",
    "'wasm-unsafe-eval'",
    ...SCRIPT_HOSTS,
    settings.canvasCssFrameworkHost,
  ],
  'style-src': [...inlineSources, ...SCRIPT_HOSTS, settings.canvasFontStylesheetHost],
  'font-src': ["'self'", 'data:', settings.canvasFontFileHost, ...SCRIPT_HOSTS],
  'img-src': mediaSources,
  'media-src': mediaSources,
  'connect-src': ["'self'", ...SCRIPT_HOSTS, ...serviceOrigins, `https://*.${settings.storageDomain}`],
  'frame-src': ["'none'"],
  'child-src': ["'none'"],
  'object-src': ["'none'"],
  'form-action': ["'none'"],
  'base-uri': ["'self'"],
};

const policyMeta = (directives: Record<string, (string | null)[]>) => {
  const policy = Object.entries(directives)
    .map(([name, sources]) => [name, ...new Set(sources.filter(Boolean))].join(' '))
    .join('; ');
  return `<meta http-equiv="Content-Security-Policy" content="${policy}">`;
};

/** Scripts may fetch files of the libraries. The service itself would pass on what they send to it. */
const librarySources = SCRIPT_HOSTS.flatMap((host) =>
  serviceOrigins.includes(toOrigin(host)) ? [`${host}/npm/`, `${host}/pyodide/`] : host,
);

/** The user's files, such as a table that they have attached. Nobody else learns of a request for them. */
const signedFiles = Object.values(settings.regions).map(
  ({ url }) => `${toOrigin(url)}/storage/v1/object/sign/`,
);

/** Sites with the maps, flags, codes, faces and placeholders of many pages. Only they learn which addresses are requested. */
const TOOL_HOSTS = [
  '*.tile.openstreetmap.org',
  'tile.openstreetmap.org',
  '*.basemaps.cartocdn.com',
  'flagcdn.com',
  // Its other addresses load pictures from any site.
  'api.qrserver.com/v1/create-qr-code',
  'api.qrserver.com/v1/create-qr-code/',
  'i.pravatar.cc',
  'randomuser.me',
  'ui-avatars.com',
  'api.dicebear.com',
  'robohash.org',
  'openweathermap.org/img/',
  'server.arcgisonline.com/ArcGIS/rest/services/World_Imagery/MapServer/tile/',
  'commons.wikimedia.org/wiki/Special:FilePath/',
  'placehold.co',
  'via.placeholder.com',
  'dummyimage.com',
  'picsum.photos',
  'fastly.picsum.photos',
].map((host) => `https://${host}`);

/** For a page that may be harmful. Libraries have pictures too, such as the buttons of a map. */
function closedDirectives(openTo: string) {
  const sources = ["'self'", 'data:', 'blob:', ...SCRIPT_HOSTS, ...TOOL_HOSTS, openTo];
  return { 'img-src': sources, 'media-src': sources, 'connect-src': [...librarySources, ...signedFiles] };
}

/**
 * Links that connect to a site early, which tells it the name of the host, such as "private-words.thief.example". No
 * policy covers them. Only the plain form is removed: a script, or a link with encoded letters, still gets through.
 */
const EARLY_CONNECTION = /<link\b[^>]*(?:preconnect|dns-prefetch)[^>]*>/gi;

export const isHtmlDocument = (html: string) => /<!doctype\s+html|<html[\s>]/i.test(html);

/**
 * Adds the content security policy right after the doctype: scripts above it would ignore it, and the page's own
 * "<head>" may be in a comment. In a static page, only `ownScript` is above the policy, and can run. Unless
 * `openTo` is "*", the page may load media only from these sources, and its scripts can't send anything.
 */
export function wrapHtmlWithCsp(page: string, ownScript = '', isStatic = false, openTo = '*'): string {
  const html = openTo === '*' ? page : removeSecondImages(page).replace(EARLY_CONNECTION, '');
  const policy = policyMeta({
    ...DIRECTIVES,
    ...(openTo !== '*' && closedDirectives(openTo)),
    ...(isStatic && { 'script-src': ["'none'"] }),
  });
  const head = isStatic ? ownScript + policy : policy + ownScript;
  if (!isHtmlDocument(html)) return `<!DOCTYPE html><html><head>${head}</head><body>${html}</body></html>`;
  const doctype = /^[ \t\r\n]*<!doctype[^>]*>/i.exec(html)?.[0] ?? '';
  return doctype + head + html.slice(doctype.length);
}
