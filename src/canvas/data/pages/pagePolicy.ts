import { removeSecondImages } from '@/chat/messages/data/images';
import { settings } from '@/services/settings';
import { KNOWN_SITES } from './knownSites';
import { SCRIPT_HOSTS } from './pageLibraries';

export const toOrigin = (url: string) => /^https?:\/\/[^/]+/i.exec(url.trim())?.[0] ?? null;

/** On a developer's machine, the service has the libraries. */
const LIBRARIES = SCRIPT_HOSTS.flatMap((host) =>
  host === toOrigin(settings.webOrigin) ? [`${host}/npm/`, `${host}/pyodide/`] : host,
);

/**
 * The user's files, such as a table that they have attached, and public pictures. The service's other addresses are
 * missing: there, others can learn of a request, for example by how often a chat was opened that they have shared.
 */
export const STORED_FILES = Object.values(settings.regions).flatMap(({ url }) => [
  `${toOrigin(url)}/storage/v1/object/sign/`,
  `${url}/storage/v1/object/public/`,
]);

/** Libraries have pictures too, such as the buttons of a map. */
const MEDIA_SOURCES = [
  'data:',
  'blob:',
  ...LIBRARIES,
  ...STORED_FILES,
  ...KNOWN_SITES.map((site) => `https://${site}`),
];

const DIRECTIVES = {
  'default-src': ["'unsafe-inline'"],
  'script-src': [
    "'unsafe-inline'",
    "'unsafe-eval'",
    "'wasm-unsafe-eval'",
    ...LIBRARIES,
    settings.canvasCssFrameworkHost,
  ],
  'style-src': ["'unsafe-inline'", ...LIBRARIES, settings.canvasFontStylesheetHost],
  'font-src': ['data:', settings.canvasFontFileHost, ...LIBRARIES],
  'connect-src': [...LIBRARIES, ...STORED_FILES],
  'frame-src': ["'none'"],
  'child-src': ["'none'"],
  'object-src': ["'none'"],
  'form-action': ["'none'"],
  'base-uri': ["'self'"],
};

const policyMeta = (directives: Record<string, string[]>) => {
  const policy = Object.entries(directives)
    .map(([name, sources]) => [name, ...new Set(sources)].join(' '))
    .join('; ');
  return `<meta http-equiv="Content-Security-Policy" content="${policy}">`;
};

/**
 * Links that connect to a site early, which tells it the name of the host, such as "private-words.thief.example". No
 * policy covers them. Only the plain form is removed: a script, or a link with encoded letters, still gets through.
 */
const EARLY_CONNECTION = /<link\b[^>]*(?:preconnect|dns-prefetch)[^>]*>/gi;

export const isHtmlDocument = (html: string) => /<!doctype\s+html|<html[\s>]/i.test(html);

/**
 * Replaces the doctype, and adds the content security policy right after it: scripts above it would ignore it, and the
 * page's own "<head>" may be in a comment. In a static page, only `ownScript` is above the policy, and can run.
 *
 * What the page knows stays in it: its scripts can't send anything, and media load only from known sites and from
 * `allowedSources`.
 */
export function wrapHtmlWithCsp(page: string, ownScript = '', isStatic = false, allowedSources = ''): string {
  const html = removeSecondImages(page).replace(EARLY_CONNECTION, '');
  const mediaSources = [...MEDIA_SOURCES, allowedSources];
  const policy = policyMeta({
    ...DIRECTIVES,
    'img-src': mediaSources,
    'media-src': mediaSources,
    ...(isStatic && { 'script-src': ["'none'"] }),
  });
  const head = isStatic ? ownScript + policy : policy + ownScript;
  if (!isHtmlDocument(html)) return `<!DOCTYPE html><html><head>${head}</head><body>${html}</body></html>`;
  const doctype = /^[ \t\r\n]*<!doctype[^>]*>/i.exec(html)?.[0] ?? '';
  return `<!DOCTYPE html>${head}${html.slice(doctype.length)}`;
}
