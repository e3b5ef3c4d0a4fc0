import { getAppBaseUrl } from '@/services/requests';
import { hydrateCanvasMedia, UNAVAILABLE_CANVAS_MEDIA as MASK } from './canvasMedia';

const baseUrl = getAppBaseUrl();
const MIB = 1024 * 1024;
const media = (name: string, token = 'own') => `/api/canvas/artifacts/${token}/media?x=1&amp;name=${name}`;

/** The far end answers as the link's name says: "7" is a picture of 7 MiB. */
function serve() {
  return jest.spyOn(globalThis, 'fetch').mockImplementation(async (url) => {
    const name = new URL(String(url)).searchParams.get('name') ?? '';
    const bytes = Number.parseInt(name, 10) ? new Uint8Array(Number.parseInt(name, 10) * MIB) : name;
    const response = new Response(bytes, {
      headers: { 'Content-Type': name === 'page' ? 'text/html' : 'Image/PNG; q=1' },
    });
    return Object.defineProperty(response, 'url', {
      value: name === 'moved' ? 'https://elsewhere.example' : url,
    });
  });
}
afterEach(() => jest.restoreAllMocks());

async function hydrate(...links: string[]) {
  const access = {
    chatId: null,
    artifactToken: 'own',
    baseUrl,
    accessToken: 'secret',
    signal: new AbortController().signal,
  };
  return (await hydrateCanvasMedia(links.join(' '), access)).split(' ');
}

test('each link gets its own bytes, also one that is the beginning of another', async () => {
  const fetched = serve();
  const picture = (text: string) => `data:image/png;base64,${btoa(text)}`;
  expect(await hydrate(media('a'), media('ab'), `\`${media('a')}\``)).toEqual([
    picture('a'),
    picture('ab'),
    `\`${picture('a')}\``,
  ]);
  expect(fetched).toHaveBeenCalledTimes(2);
});

test('what is no picture, too large, moved or somebody else’s stays masked, and no other site is asked', async () => {
  const fetched = serve();
  const foreign = `https://elsewhere.example${media('a')}`;
  expect(await hydrate(media('page'), media('9'), media('moved'), media('a', 'other'), foreign)).toEqual([
    MASK,
    MASK,
    MASK,
    MASK,
    foreign,
  ]);
  expect(fetched).toHaveBeenCalledTimes(3);
});

test('a page takes 24 MiB at most', async () => {
  serve();
  const served = await hydrate(...['7a', '7b', '7c', '7d'].map((name) => media(name)));
  expect(served.filter((link) => link === MASK)).toHaveLength(1);
});
