/*
 * Checks that private picture links in a page are replaced by the bytes of their files or masked,
 * while links to other sites stay. The tests put links into a page, and `hydrate` runs the real
 * replacement with `serve` answering the downloads, so `serve` has to be called first. Its call
 * count shows how many links led to a request.
 */
import { Parser } from 'htmlparser2';
import { getAppBaseUrl } from '@/services/requests';
import { signInNewUser } from '@/testing/testUser';
import {
  createMediaFinder,
  hydrateCanvasMedia,
  UNAVAILABLE_CANVAS_MEDIA as MASK,
  type MediaPlaces,
} from './canvasMedia';

const baseUrl = getAppBaseUrl();
const MIB = 1024 * 1024;
/**
 * The link is escaped as in HTML. It has to be unescaped before the request, or else `serve` would
 * find no `name` parameter.
 */
const media = (name: string, token = 'own') => `/api/canvas/artifacts/${token}/media?x=1&amp;name=${name}`;
const picture = (text: string) => `data:image/png;base64,${btoa(text)}`;

/** The name in the link decides on the response: "7" is a picture of 7 MiB. */
function serve() {
  return jest.spyOn(globalThis, 'fetch').mockImplementation(async (url) => {
    const name = new URL(String(url)).searchParams.get('name') ?? '';
    const bytes = Number.parseInt(name, 10) ? new Uint8Array(Number.parseInt(name, 10) * MIB) : name;
    const response = new Response(bytes, {
      headers: { 'Content-Type': name === 'page' ? 'text/html' : 'Image/PNG; q=1' },
    });
    // A constructed response has an empty `url`, but a download only counts if this equals the
    // requested address.
    return Object.defineProperty(response, 'url', {
      value: name === 'moved' ? 'https://elsewhere.example' : url,
    });
  });
}
beforeAll(() => signInNewUser());
// Without this, the next `serve` would reuse the same spy, and its count would include earlier
// requests.
afterEach(() => jest.restoreAllMocks());

const access = { chatId: null, artifactToken: 'own', baseUrl };
const hydrate = (page: string, places: MediaPlaces = 'strings') => hydrateCanvasMedia(page, places, access);

async function hydrateLinks(...links: string[]) {
  const page = await hydrate(links.map((link) => `"${link}"`).join(' '));
  return page.split(' ').map((link) => link.slice(1, -1));
}

test('each link gets its own bytes, even if it is the beginning of another', async () => {
  const fetched = serve();
  expect(await hydrateLinks(media('a'), media('ab'), media('a'))).toEqual([
    picture('a'),
    picture('ab'),
    picture('a'),
  ]);
  expect(fetched).toHaveBeenCalledTimes(2);
});

test('links to other files, and to large, redirected or other people’s pictures stay masked, and other sites get no request', async () => {
  const fetched = serve();
  const foreign = `https://elsewhere.example${media('a')}`;
  const links = [media('page'), media('9'), media('moved'), media('a', 'other'), foreign];
  expect(await hydrateLinks(...links)).toEqual([MASK, MASK, MASK, MASK, foreign]);
  // "page", "9" and "moved" are requested and then rejected for their type, size or address. The
  // link with another artifact's token is masked without a request.
  expect(fetched).toHaveBeenCalledTimes(3);
});

test('a page gets 24 MiB of media at most', async () => {
  serve();
  const served = await hydrateLinks(...['7a', '7b', '7c', '7d'].map((name) => media(name)));
  // Three files take 21 of the 24 MiB, so the fourth doesn't fit. Downloads run in parallel, so
  // only the number of masked links is checked, not which one it is.
  expect(served.filter((link) => link === MASK)).toHaveLength(1);
});

test('a static page only gets the pictures in its attributes', async () => {
  serve();
  const page = `<img src=${media('a')}><image href='${media('a')}'/><p title="x">url(${media('a')})</p>`;
  const bytes = (await hydrate(page, 'attributes')).split(picture('a'));
  // Three parts mean two replaced links, one without quotes and one in single quotes.
  expect(bytes).toHaveLength(3);
  expect(bytes.at(-1)).toContain(`url(${media('a')})`);
});

/** Each of these leads to a foreign site, and contains the URL of a private picture. */
test.each([
  `<img src="HTTPS://thief.example/?${media('a')}">`,
  `<img src="HTTPS://thief.example/?\\${media('a')}">`,
  `<img src='HTTPS://thief.example/? a="${media('a')}"'>`,
  `<img src="HTTPS://thief.example/? a='${media('a')}'">`,
  `<img src="HTTPS://thief.example/? a=${media('a')} ">`,
  `<img src=HTTPS://thief.example/?a="${media('a')}">`,
])('%s gets no bytes', async (page) => {
  serve();
  const sources: string[] = [];
  const parser = new Parser({ onopentag: (_, { src = '' }) => sources.push(src) });
  parser.end(await hydrate(page, 'attributes'));
  // Bytes may land in another attribute of the tag, but not in `src`, which is what the browser
  // would request.
  expect(sources).toEqual([expect.stringMatching(/thief\.example(?!.*base64)/s)]);
  // The same goes for a picture in a document, whose URL is looked up as a whole.
  const address = /src=["']?(.*)["']?>/.exec(page)?.[1] ?? '';
  expect(await createMediaFinder(access)(address)).toBe(address);
});
