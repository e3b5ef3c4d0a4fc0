import { deleteDownload, downloadFile, shareFile } from '@/services/device/files/downloads';
import { downloadFile as downloadInBrowser } from '@/services/device/files/downloads.web';
import { openWebPage, openWithSystem } from '@/services/device/pages/webPage';
import { getAppBaseUrl } from '@/services/requests';
import { type AuthSession, setCachedSession } from '@/services/session/session';
import {
  mediaDownloadSource,
  nativeMediaSource,
  openLink,
  openOutside,
  protectedMediaUrl,
  shareProtectedFile,
  storageCacheKey,
} from './links';

jest.mock('@/services/device/pages/webPage');
jest.mock('@/services/device/files/downloads');

const own = getAppBaseUrl();
const session = { access_token: 'token', user: { id: 'maya' } };
const signIn = (current: typeof session | null) => setCachedSession(current as AuthSession | null);

beforeEach(() => {
  // This clears recorded calls but keeps implementations, so the lines below also undo what an
  // earlier test made fail.
  jest.clearAllMocks();
  signIn(session);
  jest.mocked(openWebPage).mockResolvedValue(true);
  jest.mocked(openWithSystem).mockResolvedValue();
  jest.mocked(downloadFile).mockImplementation(async (_, name) => ({ uri: 'file:///f', name, mimeType: '' }));
  jest.mocked(shareFile).mockResolvedValue(true);
});

const FILE = '/api/attachments/file?b=chat-attachments&p=maya%2Fa.pdf';
const ID = '0F8fad5b-d9cb-469f-a165-70867728950e';

// Only the path is matched, so queries and fragments don't matter. Capitals pass in
// `/API/projects/` because that pattern ignores case. An artifact id may have up to 100
// characters.
test.each([
  FILE,
  `https://a.test${FILE}`,
  '/api/gallery/assets/a_1-b/content#top',
  `/api/canvas/artifacts/${'t'.repeat(100)}/preview-image`,
  '/api/canvas/artifacts/t/media',
  `/API/projects/${ID}/documents/${ID}/CONTENT`,
  '/api/s/slug/attachment',
  `/api/chats/${ID}/project?project=x`,
  `/api/library/projects/${ID}`,
  '/api/canvas/og-image',
  '/api/recipes/visuals/content',
])('%s is requested with the user’s token', (link) => {
  expect(protectedMediaUrl(link, 'https://a.test')?.origin).toBe('https://a.test');
});

// The origin must match exactly, including scheme and port, and credentials, backslashes, spaces
// and control characters are refused. Paths are checked after parsing:
// `/api/attachments/file/../../chats` becomes `/api/chats`, which isn't on the list.
test.each([
  '',
  `//a.test${FILE}`,
  `http://a.test${FILE}`,
  `https://a.test:8443${FILE}`,
  `https://b.test${FILE}`,
  `https://a.test.b.test${FILE}`,
  `https://me@a.test${FILE}`,
  `https://b.test\\@a.test${FILE}`,
  ` https://a.test${FILE}`,
  `https://a.test\t${FILE}`,
  `/api/chats/${ID}`,
  '/api/attachments/file/more',
  '/API/attachments/file',
  '/api/attachments/file/../../chats',
  `/api/canvas/artifacts/${'t'.repeat(101)}/media`,
  'api/attachments/file',
])('“%s” is never requested with the user’s token', (link) => {
  expect(protectedMediaUrl(link, 'https://a.test')).toBeNull();
});

test('only the source of a protected file contains the user’s token', () => {
  // An explicit null stays null, as the default replaces only undefined.
  const source = (url: string, who: typeof session | null = session) =>
    nativeMediaSource(url, 'https://a.test', who);
  expect(source(FILE)).toEqual({
    uri: `https://a.test${FILE}`,
    headers: { Authorization: 'Bearer token', 'x-marrowtide-client-caps': 'gated-media-v1,staged-upload-v1' },
    cacheKey: `protected-media:maya:https://a.test${FILE}`,
  });
  expect(source('https://b.test/a.png')).toEqual({ uri: 'https://b.test/a.png' });
  expect(source(FILE, null)).toBeNull();
  // Pictures of recipes also load without a session, but then without headers and under a key that
  // names no user.
  expect(source('/api/recipes/visuals/content?id=1', null)).toEqual({
    uri: 'https://a.test/api/recipes/visuals/content?id=1',
    cacheKey: 'anonymous-recipe:https://a.test/api/recipes/visuals/content?id=1',
  });
});

test('a signed-out user can download any file except protected ones', async () => {
  signIn(null);
  await expect(mediaDownloadSource(FILE)).rejects.toThrow('Sign in to download this file');
  expect(await mediaDownloadSource('https://b.test/a')).toEqual({ uri: 'https://b.test/a' });
});

test('all links to a stored file have the same cache key', () => {
  const keys = ['public/b/a%20b.png', 'sign/b/a%20b.png?token=1', 'authenticated/b/a%20b.png#x'].map((path) =>
    storageCacheKey(`https://s.test/storage/v1/object/${path}`),
  );
  expect(new Set(keys)).toEqual(new Set(['storage:b/a b.png']));
  // `%E0%A4` is an incomplete UTF-8 sequence that can't be decoded, so the key keeps the path as
  // it is written.
  expect(storageCacheKey('https://s.test/storage/v1/object/sign/b/%E0%A4')).toBe('storage:b/%E0%A4');
  expect(storageCacheKey('https://s.test/a.png')).toBeNull();
});

// The scheme is read after trimming and in lower case. With a line break inside it, no scheme is
// found, and a link without one is refused, as are `a.html` and the relative `FILE`.
test.each([
  ['javascript:alert(1)'],
  ['  JavaScript:alert(1)'],
  ['java\nscript:alert(1)'],
  ['data:text/html,x'],
  ['file:///etc/passwd'],
  ['blob:https://a.test/1'],
  ['a.html'],
  [FILE],
  [null],
])('%s isn’t opened', async (link) => {
  await openLink(link);
  for (const opener of [openWebPage, openWithSystem, downloadFile]) expect(opener).not.toHaveBeenCalled();
});

test('a web page opens over the app, or outside if that fails, and the system opens all other links', async () => {
  await openLink(' https://b.test/a ');
  expect(openWebPage).toHaveBeenCalledWith('https://b.test/a', undefined);
  expect(openWithSystem).not.toHaveBeenCalled();

  // False means that no browser page opened, so the same address goes to the system next.
  jest.mocked(openWebPage).mockResolvedValue(false);
  await openLink('https://b.test/a');
  await openLink('mailto:maya@b.test');
  expect(jest.mocked(openWithSystem).mock.calls).toEqual([['https://b.test/a'], ['mailto:maya@b.test']]);

  jest.mocked(openWithSystem).mockRejectedValue(new Error('Nothing opens this'));
  // `openOutside` turns the rejection into false, which `openLink` ignores.
  await expect(openLink('odd:link')).resolves.toBeUndefined();
  expect(await openOutside('odd:link')).toBe(false);
});

test('a protected file is downloaded with the user’s token, shared, and then deleted', async () => {
  // The link must be absolute here, because `openLink` doesn't download links that begin with a
  // slash.
  await openLink(own + FILE);
  expect(openWebPage).not.toHaveBeenCalled();
  expect(jest.mocked(downloadFile).mock.calls[0]?.[0].headers).toMatchObject({
    Authorization: 'Bearer token',
  });
  expect(shareFile).toHaveBeenCalledTimes(1);
  expect(deleteDownload).toHaveBeenCalledTimes(1);

  // The download is deleted in a `finally` block, so a failed share also removes it. The count
  // reaches 2 because it includes the first file.
  jest.mocked(shareFile).mockRejectedValue(new Error('No sheet'));
  await expect(shareProtectedFile(own + FILE)).rejects.toThrow('No sheet');
  expect(deleteDownload).toHaveBeenCalledTimes(2);
});

// The name is the last non-empty part of `p` or `path`, cut to its last 120 UTF-16 units. 300
// letters and `.txt` leave 116 letters. 80 pairs of letter and vowel sign and `2.pdf` make 165
// units, so the cut falls inside a pair: the lone sign becomes `_`, and 57 whole pairs follow.
test.each([
  ['?p=maya%2FTide+table+%282%29.pdf', 'Tide table _2_.pdf'],
  ['?b=1&path=a/b/&x=2', 'b'],
  ['?p=a/র\u200d্যালির রিপোর্ট.pdf', 'র\u200d্যালির রিপোর্ট.pdf'],
  ['?p=..', 'file'],
  ['?p=%E0%A4', 'file'],
  ['?b=1', 'file'],
  [`?p=${'n'.repeat(300)}.txt`, `${'n'.repeat(116)}.txt`],
  [`?p=${'कि'.repeat(80)}2.pdf`, `_${'कि'.repeat(57)}2.pdf`],
])('a file linked by %s is saved as %s', async (query, name) => {
  await shareProtectedFile(`${own}/api/attachments/file${query}`);
  expect(jest.mocked(downloadFile).mock.calls[0]?.[1]).toBe(name);
});

test('a browser doesn’t save an error page as the file', async () => {
  // This function comes from the `.web` module, which the mock of `downloads` doesn't replace. The
  // error's message must contain the status.
  await expect(downloadInBrowser({ uri: `${own}/api/attachments/file?b=x&p=y` }, 'a.pdf')).rejects.toThrow(
    '401',
  );
});
