/*
 * Checks how links to private files are recognised, timed and renewed. Most tests work on strings
 * alone or replace `fetch` with a prepared answer; the last one talks to the service, with users
 * and a chat of its own. Two things would outlive a test, the mocked `fetch` and the switch of
 * `setSignedMediaEnabled`, so both are put back.
 */
import { getAppBaseUrl } from '@/services/requests';
import { getCurrentSession } from '@/services/session/session';
import { supabase } from '@/services/session/supabase';
import { prepareService, signInNewUser } from '@/testing/testUser';
import {
  fetchResignedUrl,
  isPrivateMediaStorageUrl,
  resolveOwnerImageSource,
  shouldAttemptResign,
  signedUrlExpiry,
  sourceRefreshDue,
} from './privateLinks';
import { setSignedMediaEnabled } from './signedMedia';

const own = getAppBaseUrl();
const stored = (path: string) => `https://s.test/storage/v1/object/${path}`;
/**
 * Has a token's three parts, but only the middle one has content: JSON with the expiry in seconds.
 * It also takes a text, for a broken expiry.
 */
const tokenUntil = (seconds: unknown) =>
  `h.${Buffer.from(JSON.stringify({ exp: seconds })).toString('base64url')}.s`;

afterEach(() => jest.restoreAllMocks());

// The bucket decides, not the word "public": `generated-images` is private even there. A link
// without a bucket or outside the storage's path isn't.
test.each([
  [stored('public/generated-images/a/b.png'), true],
  [stored('chat-attachments/x.png'), true],
  [stored('public/avatars/x.png'), false],
  [stored('sign/'), false],
  ['https://s.test/chat-attachments/x.png', false],
])('%s is private: %s', (link, isPrivate) => {
  expect(isPrivateMediaStorageUrl(link)).toBe(isPrivate);
});

// While the switch is off, only the public form of `branch-assets` is renewed. The switch is
// shared by the tests, so it is turned off again at the end.
test('the service decides whether links are renewed, except for one bucket', () => {
  const links = ['sign/generated-images/a', 'public/branch-assets/a', 'branch-assets/a'].map(stored);
  expect(links.map(shouldAttemptResign)).toEqual([false, true, false]);
  setSignedMediaEnabled(true);
  expect(links.map(shouldAttemptResign)).toEqual([true, true, true]);
  setSignedMediaEnabled(false);
});

/**
 * The two differ only in their token. Their escaped space matters too: one case asks with a plain
 * space and must still match, so paths have to be compared decoded.
 */
const OLD = stored('sign/generated-images/maya/a%20b.png?token=old');
const FRESH = stored('sign/generated-images/maya/a%20b.png?token=new');
const ROUTE = `${own}/api/attachments/file`;
const OLD_ROUTE = `${ROUTE}?b=generated-images&p=maya/a.png`;

// A new link must lead to the same bucket and path at the same storage and carry a token. A bare
// path counts as one in `chat-attachments`, so "maya/a.png" fits that bucket's route but not the
// one of `generated-images`. A 403 rules out a signed link, but not the app's own route to the
// file.
test.each<[string, string, { status?: number; url?: string; location?: string }, boolean]>([
  ['the same file', OLD, { url: FRESH }, true],
  ['the same file, where the redirect wasn’t followed', OLD, { status: 302, location: FRESH }, true],
  ['the same file, once public', stored('public/generated-images/maya/a b.png'), { url: FRESH }, true],
  ['another file', OLD, { url: FRESH.replace('a%20b', 'c') }, false],
  [
    'the same path in another bucket',
    OLD,
    { url: FRESH.replace('generated-images', 'gallery-assets') },
    false,
  ],
  ['the same path at another storage', OLD, { url: FRESH.replace('s.test', 'other.test') }, false],
  ['a public bucket', 'a.png', { url: stored('sign/avatars/a.png?token=new') }, false],
  ['a link without a token', OLD, { url: FRESH.split('?')[0] }, false],
  ['a link with a password', OLD, { url: FRESH.replace('//', '//me:secret@') }, false],
  ['a script', OLD, { status: 302, location: 'javascript:alert(1)' }, false],
  ['something broken behind the token', OLD, { url: `${FRESH}&%E0%A4` }, true],
  ['something broken before the token', OLD, { url: FRESH.replace('?', '?%E0%A4=1&') }, false],
  ['nothing new', OLD, {}, false],
  ['a refusal at a signed link', OLD, { status: 403, url: FRESH }, false],
  ['a refusal', OLD, { status: 403 }, false],
  ['a missing file', OLD, { status: 404, url: FRESH }, false],
  ['the route to the same file', OLD_ROUTE, { url: OLD_ROUTE }, true],
  ['the route to the same file, refused there', OLD_ROUTE, { status: 403, url: OLD_ROUTE }, true],
  ['the route to the file of a link', stored('sign/generated-images/maya/a.png'), { url: OLD_ROUTE }, true],
  ['the route to an attachment', 'maya/a.png', { url: `${ROUTE}?b=chat-attachments&p=maya/a.png` }, true],
  ['the route to what isn’t an attachment', 'maya/a.png', { url: OLD_ROUTE }, false],
  ['the route to another file', OLD_ROUTE, { url: `${OLD_ROUTE}x` }, false],
  ['the route elsewhere', OLD_ROUTE, { url: OLD_ROUTE.replace(own, 'https://other.test') }, false],
])('when a new link is requested, a response with %s', async (_, path, answer, isAccepted) => {
  const { status = 200, location } = answer;
  // If the row has no `url`, the response keeps the requested address, as if nothing had been
  // redirected.
  jest.spyOn(globalThis, 'fetch').mockImplementation(async (endpoint) => {
    const url = answer.url ?? String(endpoint);
    return { status, url, headers: new Headers(location ? { location } : {}) } as Response;
  });
  expect(await fetchResignedUrl('c1', path, 'token')).toBe(isAccepted ? (location ?? answer.url) : null);
});

test('no link is requested without a chat or a token, or after a cancellation', async () => {
  // The first three calls must return null before they make a request. Only the last gets that
  // far, and its error becomes null too.
  const request = jest.spyOn(globalThis, 'fetch').mockRejectedValue(new TypeError('offline'));
  expect(await fetchResignedUrl(null, OLD, 'token')).toBeNull();
  expect(await fetchResignedUrl('c1', OLD, undefined)).toBeNull();
  expect(await fetchResignedUrl('c1', OLD, 'token', AbortSignal.abort())).toBeNull();
  expect(request).not.toHaveBeenCalled();
  expect(await fetchResignedUrl('c1', OLD, 'token')).toBeNull();
});

// The token has seconds and the result is in milliseconds: 12 becomes 12,000. A token after "#" is
// ignored, and an unreadable one gives null.
test('a link’s expiry is read from its token', () => {
  const link = (token: string) => `https://s.test/a?x=1&token=${token}`;
  expect(signedUrlExpiry(link(tokenUntil(12)))).toBe(12_000);
  expect(signedUrlExpiry(`${link(tokenUntil(12))}#token=x`)).toBe(12_000);
  for (const token of ['one', 'h.%.s', tokenUntil('soon')]) expect(signedUrlExpiry(link(token))).toBeNull();
});

// A token that ends at 100 s, minted at 0, is due from 80 s. Without a token the limit is 48
// minutes, 80 % of an hour. A link that had ended before it came, at 5 s against 9 s, isn't due
// again.
test.each([
  ['the first time', { count: 0, mintedAt: 1, uri: null }, 1, true],
  ['for the seventh time', { count: 6, mintedAt: null, uri: null }, 1, false],
  ['at 79 % of its life', { count: 1, mintedAt: 0, uri: `?token=${tokenUntil(100)}` }, 79_000, false],
  ['at 80 % of its life', { count: 1, mintedAt: 0, uri: `?token=${tokenUntil(100)}` }, 80_000, true],
  ['after 47 minutes of an unknown life', { count: 1, mintedAt: 0, uri: null }, 47 * 60_000, false],
  ['after 48 minutes of an unknown life', { count: 1, mintedAt: 0, uri: null }, 48 * 60_000, true],
  ['expired before it came', { count: 1, mintedAt: 9000, uri: `?token=${tokenUntil(5)}` }, 20_000, false],
])('a link that fails %s', (_, state, now, isDue) => {
  expect(sourceRefreshDue(state, now)).toBe(isDue);
});

test('the service only renews links for the chat’s owner', async () => {
  await signInNewUser();
  const owner = await getCurrentSession();
  const headers = { authorization: `Bearer ${owner?.access_token}` };
  const body = new FormData();
  body.append('file', new Blob(['wave'], { type: 'image/png' }), 'sea & sand.png');
  const { url, path } = await (
    await fetch(`${own}/api/attachments/upload`, { method: 'POST', headers, body })
  ).json();
  const { chat } = await (await fetch(`${own}/api/chats`, { method: 'POST', headers })).json();

  // The added letter spoils the token but leaves the path, by which the file can still be found.
  const expired = url.replace('token=', 'token=x');
  const source = await resolveOwnerImageSource(chat.id, expired, owner);
  expect(source?.cacheKey).toBe(`storage:${path}`);
  expect(await (await fetch(source?.uri ?? '')).text()).toBe('wave');

  // Signing in replaces the client's session, so this comes after the owner's part. The chat and
  // the link stay the same; only the token is another user's.
  const stranger = await prepareService('/local/users', {});
  await supabase.auth.signInWithPassword(stranger);
  const token = (await supabase.auth.getSession()).data.session?.access_token;
  expect(await fetchResignedUrl(chat.id, expired, token)).toBeNull();
});
