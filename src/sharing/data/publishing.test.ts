/*
 * Runs the publishing sheet's logic from `publishingOf` against a local test service, and checks
 * both its state and what visitors of the pages get. Each test starts with a new user and an open
 * sheet for the artifact "tab", held in the shared `publishing` and `close`. Faults are queued at
 * the service before the request that they should hit, or `fetch` is replaced to cut the
 * connection. Choices run in the background, so tests poll the state before they compare it.
 * Switching to another user and back stands for a restart of the app, because it empties the map
 * of publishings.
 */
import { callApi } from '@/services/callApi';
import { noteCreatedRecord } from '@/services/justCreated';
import { asRecords } from '@/services/parse';
import { apiPath } from '@/services/requests';
import { noteSignedInUser } from '@/services/session/userChange';
import { settings } from '@/services/settings';
import { pollUntil } from '@/services/timing';
import { unsentFormOf } from '@/services/unsent';
import { unsentWorkOfUser } from '@/services/unsentWork';
import { storeRows } from '@/testing/testChats';
import { prepareService, signInNewUser } from '@/testing/testUser';
import { type Publishing, publishingOf } from './publishing';

/**
 * The `id` must be the one given to `publishingOf`: `publishArtifact` stores its last attempt
 * under the artifact's id, and `addLostPage` reads it under the id of the sheet.
 */
const publication = {
  artifact: { id: 'tab', type: 'html', title: 'Tides', code: '<h1>High water</h1>' } as const,
  chatId: null,
  inheritAuthorRag: false,
  onProjectFound() {},
};

let userId: string;
let publishing: Publishing;
let close: () => void;
// The sign-in comes first, because a change of user clears the map in which `publishingOf` keeps
// its objects. A new user also has no pages yet, so tests can compare the whole list of pages.
beforeEach(async () => {
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  userId = (await signInNewUser()).id;
  publishing = publishingOf('tab');
  close = publishing.show();
});
afterEach(() => jest.restoreAllMocks());

const state = () => publishing.state.snapshot();
/**
 * The fault applies to this test's user. `fault` is spread last, so it can carry `times` to hit
 * more than one request.
 */
const failOnce = (method: string, fault: object) =>
  prepareService('/local/faults', { for: userId, method, path: '/api/canvas/artifacts', ...fault });
const until = (isDone: (now: ReturnType<typeof state>) => boolean) =>
  pollUntil(async () => state(), { isDone, intervalMs: 5, timeoutMs: 60_000 });
/**
 * With a link, `choose` raises `runningUpdates` at once. Without one, the count rises only when
 * the queued `changeEarlierPages` begins, so several tests wait for a failure or for
 * `earlierPagesLimitedTo` instead.
 */
const updates = () => until(({ runningUpdates }) => runningUpdates === 0);
/**
 * Requests the page as a visitor would, without `callApi`. The tests expect 200 for a public or
 * unlisted page and 404 for a private one.
 */
const visit = async () => (await fetch(`${settings.webOrigin}/a/${state().link?.token}`)).status;
function enterTag(text: string) {
  publishing.typeTag(text);
  publishing.addTag();
}

// "sea" is entered before each of these. " Data,Viz " is trimmed, lowercased and loses its comma,
// which gives "dataviz". "SEA" becomes a duplicate, so the field is emptied but no tag is added.
// An entry of commas and spaces has no tag in it, and 31 characters are one more than
// `MAX_TAG_LENGTH`; both stay in the field for the user to correct.
test.each([
  [' Data,Viz ', ['sea', 'dataviz'], ''],
  ['SEA', ['sea'], ''],
  [' , , ', ['sea'], ' , , '],
  ['x'.repeat(31), ['sea'], 'x'.repeat(31)],
])('the entry "%s"', (text, tags, tagInput) => {
  enterTag('sea');
  enterTag(text);
  expect(state()).toMatchObject({ tags, tagInput });
});

// `addTag` empties the field before it compares the count with `MAX_TAGS`, so the "i" disappears
// although it isn't added.
test('a ninth tag isn’t added', () => {
  for (const tag of 'abcdefghi') enterTag(tag);
  expect(state()).toMatchObject({ tags: [...'abcdefgh'], tagInput: '' });
});

test('tags are still there after another user has signed in, until the page is published', async () => {
  enterTag('sea');
  publishing.typeTag('ferr');
  // Tags don't count as unsent work, so a sign-out doesn't warn about them.
  expect(unsentWorkOfUser()).toEqual([]);
  const read = async () => {
    // The change of user drops the old object, so the new one can get the tags only from the
    // device. They are restored asynchronously, hence the polling.
    noteSignedInUser('ben');
    noteSignedInUser(userId);
    publishing = publishingOf('tab');
    return (await until(({ tags }) => tags.length > 0)) ?? state();
  };
  expect(await read()).toMatchObject({ tags: ['sea'], tagInput: 'ferr' });
  // `publish` first turns the half-typed "ferr" into a tag, which writes to the stored form again.
  // The form is discarded only after the page exists.
  await publishing.publish(publication);
  expect(unsentFormOf('tab').snapshot()).toBeUndefined();
});

test('requests only once whether a new chat has a project', async () => {
  const [chatId = ''] = await storeRows('chats', [{ user_id: userId }]);
  noteCreatedRecord(chatId);
  // Without a mock implementation the spy passes requests on to the service. It starts after the
  // chat is stored, so it counts just the requests of the publishing.
  const requests = jest.spyOn(globalThis, 'fetch');
  await publishing.publish({ ...publication, chatId });
  expect(state().link).not.toBeNull();
  expect(requests.mock.calls.filter(([address]) => `${address}`.endsWith(`${chatId}/project`))).toHaveLength(
    1,
  );
});

test('tags that were discarded don’t come back', async () => {
  enterTag('sea');
  // Both copies have to go: if the stored form remained, the next object for this artifact would
  // restore the tags.
  publishing.discardTags();
  expect([state().tags, unsentFormOf('tab').snapshot()]).toEqual([[], undefined]);
});

test('choices during a publishing are ignored', async () => {
  // `publish` sets `isPublishing` before its first `await`, so the choice on the next line already
  // meets it and returns without changing anything.
  const published = publishing.publish(publication);
  publishing.choose('visibility', 'private');
  await published;
  expect(state()).toMatchObject({ visibility: 'unlisted', link: { visibility: 'unlisted' } });
});

test('a rejected publishing can be retried, and a rejected change shows the stored value again', async () => {
  await failOnce('POST', { status: 500 });
  await publishing.publish(publication);
  expect(state()).toMatchObject({ link: null, failure: 'publishFailed', isPublishing: false });
  await publishing.publish(publication);

  await failOnce('PATCH', { status: 400 });
  // The state shows "private" at once. The refused request then brings "unlisted" back, which
  // matches the page that visitors can still open.
  publishing.choose('visibility', 'private');
  await updates();
  expect(state()).toMatchObject({ visibility: 'unlisted', failure: 'updateVisibilityFailed' });
  expect(await visit()).toBe(200);

  publishing.choose('visibility', 'private');
  await updates();
  expect(state()).toMatchObject({ visibility: 'private', failure: null });
  expect(await visit()).toBe(404);
});

test('a page whose response was lost is found and created only once, even if the sheet was closed', async () => {
  await failOnce('POST', { loseAnswer: true });
  const published = publishing.publish(publication);
  // While `isPublishing` is set, closing doesn't forget the link. It arrives later in the same
  // object, which `publishingOf` returns again.
  close();
  await published;
  expect(publishingOf('tab').state.snapshot()).toMatchObject({
    link: { url: expect.any(String) },
    failure: null,
  });
  expect(await visit()).toBe(200);
  // A single page shows that the lost one was found and not posted a second time.
  const { artifacts } = await callApi(apiPath`canvas/artifacts`, { query: { scope: 'mine' } });
  expect(artifacts).toHaveLength(1);
});

test.each([
  ['is shown if the text is the same', publication.artifact.code, true],
  ['isn’t shown for a newer text', '<h1>Low water</h1>', false],
])('a link that arrived while the sheet was closed %s', async (_, text, isShown) => {
  const published = publishing.publish(publication);
  close();
  await published;
  // `show` compares this text with the one behind the link. If they differ, it forgets the link,
  // since the page has older content.
  close = publishing.show(undefined, text);
  expect(state().link !== null).toBe(isShown);
});

test('if the app ends while publishing, the page is created only once, with the choices made since', async () => {
  const { fetch } = globalThis;
  const hasArrived = new Promise<void>((resolve) => {
    // The POST reaches the service and creates the page, but its caller never gets an answer, as
    // if the app had ended at that moment. The real `fetch` is taken beforehand, because the mock
    // has to call it.
    jest.spyOn(globalThis, 'fetch').mockImplementation(async (address, request) => {
      const response = await fetch(address, request);
      if (request?.method !== 'POST') return response;
      resolve();
      return new Promise(() => {});
    });
  });
  void publishing.publish(publication);
  await hasArrived;
  jest.restoreAllMocks();
  noteSignedInUser('ben');
  noteSignedInUser(userId);

  publishing = publishingOf('tab');
  // The key of an attempt is made from the text and not from the choices. So "private" still leads
  // to the same attempt, and the found page is updated instead of a new one being created.
  publishing.choose('visibility', 'private');
  await publishing.publish(publication);
  expect([state().link?.visibility, await visit()]).toEqual(['private', 404]);
  const { artifacts } = await callApi(apiPath`canvas/artifacts`, { query: { scope: 'mine' } });
  expect(artifacts).toHaveLength(1);
});

/** Returns a function that restores the connection. */
async function publishWithLostResponse() {
  const { fetch } = globalThis;
  let isOnline = true;
  // The POST is carried out before the connection drops, so the page exists. Its answer and all
  // later requests fail with the `TypeError` that `fetch` throws for network errors, so `publish`
  // can't look for the page either.
  const fetchMock = jest.spyOn(globalThis, 'fetch').mockImplementation(async (address, request) => {
    const response = isOnline && (await fetch(address, request));
    if (request?.method === 'POST') isOnline = false;
    if (!response || !isOnline) throw new TypeError('Failed to fetch');
    return response;
  });
  await publishing.publish(publication);
  expect(state()).toMatchObject({ failure: 'networkError', link: null });
  return () => fetchMock.mockRestore();
}

/** Returns the HTTP status of each page, newest first. */
async function readPages() {
  const { artifacts } = await callApi(apiPath`canvas/artifacts`, {
    query: { scope: 'mine', sort: 'newest' },
  });
  // `Promise.all` keeps the order of the list, so the statuses stay newest first.
  const statuses = asRecords(artifacts, ({ token }) => fetch(`${settings.webOrigin}/a/${token}`));
  return (await Promise.all(statuses)).map(({ status }) => status);
}

test('"Private" closes a page whose publishing seemed to fail, or an error says that it couldn’t', async () => {
  publishing.choose('visibility', 'public');
  await updates();
  const reconnect = await publishWithLostResponse();
  publishing.choose('visibility', 'private');
  // Offline, the search for the lost page fails. There is no link, so `changeEarlierPages` goes
  // back to the visibility before the choice: the sheet mustn't claim "private" while a page may
  // be open.
  await until(({ failure }) => failure === 'updateVisibilityFailed');
  expect(state().visibility).toBe('public');

  reconnect();
  expect(await readPages()).toEqual([200]);
  publishing.choose('visibility', 'private');
  await until(({ earlierPagesLimitedTo }) => earlierPagesLimitedTo === 'private');
  expect(await readPages()).toEqual([404]);

  // The lost page's token is now stored with the attempt, and the text is the same.
  // `publishArtifact` therefore updates that page, and the list still has one entry.
  await publishing.publish(publication);
  expect(state().link).toMatchObject({ visibility: 'private' });
  expect(await readPages()).toEqual([404]);
});

test('a page whose publishing seemed to fail is found after a restart and an edit, among pages with the same title', async () => {
  const { artifact } = publication;
  const reconnect = await publishWithLostResponse();
  reconnect();
  await publishingOf('copy').publish({ ...publication, artifact: { ...artifact, id: 'copy' } });
  await callApi(apiPath`canvas/artifacts`, { body: { ...artifact, code: 'From another device' } });
  noteSignedInUser('ben');
  noteSignedInUser(userId);

  publishing = publishingOf('tab');
  publishing.show();
  // Three pages now have this title and type: the lost one, the copy and the one from another
  // device. The copy is known to this device, and the lost page is the oldest of the others, so
  // `findLastOf` the newest-first list picks it. The edited text gives a new key and thus a fourth
  // page.
  await publishing.publish({ ...publication, artifact: { ...artifact, code: '<h1>Low water</h1>' } });
  expect(state().hasOlderPage).toBe(true);
  publishing.choose('visibility', 'private');
  // The older page is changed in a second queued task, after the link's own update. Waiting for
  // `hasOlderPage` makes sure that this task has begun before `updates` looks at the count.
  await until(({ hasOlderPage }) => !hasOlderPage);
  await updates();
  // From newest to oldest: the new page is closed, the other device's page and the copy stay open,
  // and the lost page is closed.
  expect(await readPages()).toEqual([404, 200, 200, 404]);
});

test('a page that another device has made private stays private, even after a failed publishing on this device', async () => {
  publishing.choose('visibility', 'public');
  await updates();
  await failOnce('POST', { status: 503 });
  await publishing.publish(publication);
  const body = { ...publication.artifact, visibility: 'private' };
  // Has the title and type that `findLostPage` looks for. If it were taken for the page of the
  // failed attempt, it would be remembered as "public", and choosing "unlisted" could open it.
  const { token } = await callApi(apiPath`canvas/artifacts`, { body });
  close();
  publishing.show({
    read: () => [{ token: String(token), visibility: 'private', at: 1 }],
    refresh: async () => {},
    save() {},
  });
  publishing.choose('visibility', 'unlisted');
  // The update waits in a queue, and begins only after this.
  await Promise.resolve();
  await updates();
  expect([state().failure, await readPages()]).toEqual([null, [404]]);
});

test('after a lost response, the sheet never says "Private" about an open page', async () => {
  publishing.choose('visibility', 'private');
  await publishing.publish(publication);
  // One lost answer ends without a failure. Further down, two in a row are reported.
  await failOnce('PATCH', { loseAnswer: true });
  publishing.choose('visibility', 'public');
  await updates();
  expect(state()).toMatchObject({ visibility: 'public', failure: null });

  publishing.choose('visibility', 'private');
  await updates();
  // The service applies the change although no answer arrives. The sheet therefore keeps the wider
  // "unlisted" next to the error, as going back to "private" would be wrong for a page that opens.
  await failOnce('PATCH', { loseAnswer: true, times: 2 });
  publishing.choose('visibility', 'unlisted');
  await updates();
  expect(state()).toMatchObject({ visibility: 'unlisted', failure: 'updateVisibilityFailed' });
  expect(await visit()).toBe(200);
});

test.each([
  { chosen: 'unlisted', opens: true },
  { chosen: 'private', opens: false },
] as const)(
  '"$chosen" also applies to a page that was published earlier, or an error says that it couldn’t',
  async ({ chosen, opens }) => {
    publishing.choose('visibility', 'public');
    await publishing.publish(publication);
    // Kept here because closing the sheet removes the link from the state.
    const { url = '', token } = state().link ?? {};
    const page = `${settings.webOrigin}${new URL(url).pathname}`;
    const isOpen = async () => (await fetch(page)).status === 200;
    // Searches the whole response as text. The quotes make sure that the token matches only as a
    // complete value.
    const isListed = async () =>
      JSON.stringify(await callApi(apiPath`canvas/artifacts/public`, { query: { sort: 'newest' } })).includes(
        `"${token}"`,
      );
    close();
    publishing.show();
    expect(state()).toMatchObject({ link: null, visibility: 'public' });

    await failOnce('PATCH', { status: 400 });
    publishing.choose('visibility', chosen);
    await until(({ failure }) => failure === 'updateVisibilityFailed');
    expect(state()).toMatchObject({ visibility: 'public', earlierPagesLimitedTo: null });
    expect([await isOpen(), await isListed()]).toEqual([true, true]);

    publishing.choose('visibility', chosen);
    await until(({ earlierPagesLimitedTo }) => earlierPagesLimitedTo === chosen);
    expect(state()).toMatchObject({ visibility: chosen, failure: null });
    expect([await isOpen(), await isListed()]).toEqual([opens, false]);

    // Others have the link to the older page, which doesn't show the new version.
    await publishing.publish(publication);
    // After "unlisted" the older page still opens, so the sheet has to mention it. After "private"
    // nobody can reach it.
    expect(state().hasOlderPage).toBe(opens);

    publishing.choose('visibility', 'private');
    await updates();
    // Only a choice of visibility touches earlier pages. Another choice must leave the older page
    // closed.
    publishing.choose('category', 'games');
    await updates();
    expect([await isOpen(), state().hasOlderPage]).toEqual([false, false]);
  },
);

test('choosing a wider visibility again reopens the links that a narrower choice has closed', async () => {
  await publishing.publish(publication);
  const { url = '', token } = state().link ?? {};
  const status = async () => (await fetch(`${settings.webOrigin}${new URL(url).pathname}`)).status;
  const reopen = () => {
    close();
    close = publishing.show();
  };
  async function choose(visibility: 'private' | 'unlisted' | 'public') {
    publishing.choose('visibility', visibility);
    const expected = visibility === 'private' ? 404 : 200;
    // Waits for the page itself first, because without a link `updates` could return before the
    // queued change has begun.
    await pollUntil(status, { isDone: (now) => now === expected, intervalMs: 5, timeoutMs: 60_000 });
    await updates();
    return state().earlierPagesLimitedTo;
  }

  reopen();
  // The first choice in this opening records the page as "unlisted", and that stays its limit.
  // "unlisted" and "public" both reopen it after "private", but "public" doesn't list it.
  for (const wider of ['unlisted', 'public'] as const)
    expect([await choose('private'), await choose(wider)]).toEqual(['private', null]);
  // A user who has shared an unlisted link doesn't want it to be listed.
  expect(JSON.stringify(await callApi(apiPath`canvas/artifacts/public`))).not.toContain(token);

  await choose('private');
  // A new opening starts without `originalPages`. The page is private by now and isn't among the
  // open pages recorded next, so "unlisted" applies to the new page and the old link stays closed.
  reopen();
  publishing.choose('visibility', 'unlisted');
  await publishing.publish(publication);
  expect(await status()).toBe(404);
});

test('a submitted tag is sent only once, although its field also blurs, and a half-typed one stays in the field', async () => {
  await publishing.publish(publication);
  const requests = jest.spyOn(globalThis, 'fetch');
  enterTag('sea');
  // Stands for the blur that follows Enter. The first call has emptied the field, so this one
  // finds no tag and sends nothing.
  publishing.addTag();
  publishing.typeTag('ti');
  await updates();
  expect(requests.mock.calls.map(([, request]) => request?.body)).toEqual(['{"tags":["sea"]}']);
  expect(state()).toMatchObject({ tagInput: 'ti', link: { tags: ['sea'] } });
});

test('an artifact of a project is shared with the URL of the project’s site', async () => {
  await publishing.publish({
    ...publication,
    artifact: { ...publication.artifact, workspaceProjectId: 'w' },
  });
  // Used for both fields: with a site, the shared address is the site's and not the page's own one
  // under `/a/`.
  const address = expect.stringMatching(/^https:\/\/site-\w+\.sites\.marrowtide\.example$/);
  expect(state().link).toMatchObject({ url: address, siteUrl: address });
});
