/*
 * Checks the shared query client on a fake clock: when it repeats or reloads requests, and how it
 * combines responses with what the app has just written. Most tests play the service with a
 * `queryFn` that returns old data, write a change to the cache, and then compare what is shown
 * before and after `STALE_FOR_MS`. The client and its memory of recent writes are shared by the
 * tests, so each test uses its own keys or record ids where an earlier write could interfere.
 */
import { focusManager, QueryObserver } from '@tanstack/react-query';
import { keyValueStore } from './device/storage/keyValueStore';
import { retryWhileNotFound } from './justCreated';
import { forgetRecord, queryClient } from './queryClient';
import { queryKeys } from './queryKeys';
import { noteSignedInUser } from './session/userChange';
import { showChange, showCountChange, showNew, showNewIn } from './showChange';
import './recentWrites';
import { wait } from './timing';
import { STALE_FOR_MS } from './writeMemory';

beforeEach(() => jest.useFakeTimers());
afterEach(() => {
  // This also cancels the client's timers for later reloads, so it runs while the fake clock that
  // holds them is still in place.
  queryClient.clear();
  jest.useRealTimers();
});

test('a failed query is repeated once, a second later, but not a failed change or a missing record', async () => {
  const attempts: number[] = [];
  const fail = async () => {
    attempts.push(Date.now());
    throw new Error(`attempt ${attempts.length}`);
  };

  // The error is caught at once, because the promise is rejected while the clock is being
  // advanced, before anything awaits it. The delay before the first repetition is 1000 * 2 ** 0 =
  // 1000 ms, so nothing may happen at 999 ms.
  const read = queryClient.fetchQuery({ queryKey: ['read'], queryFn: fail }).catch((error) => error);
  await jest.advanceTimersByTimeAsync(999);
  expect(attempts).toHaveLength(1);
  await jest.advanceTimersByTimeAsync(1);
  expect((await read).message).toBe('attempt 2');

  const change = queryClient.getMutationCache().build(queryClient, { mutationFn: fail });
  // The counter continues from the two reads. A repeated mutation would make a fourth attempt.
  await expect(change.execute(undefined)).rejects.toThrow('attempt 3');

  const queryFn = jest.fn().mockRejectedValue({ httpStatus: 404 });
  await expect(queryClient.fetchQuery({ queryKey: ['gone'], queryFn })).rejects.toBeDefined();
  expect(queryFn).toHaveBeenCalledTimes(1);
});

test('invalidating a key also reaches the keys below it, and equal filters share an entry', () => {
  const isStale = (key: readonly unknown[]) => queryClient.getQueryState(key)?.isInvalidated;
  queryClient.setQueryData(queryKeys.chats.detail('1'), {});
  queryClient.setQueryData(queryKeys.chats.folders(), []);
  queryClient.setQueryData(queryKeys.chats.inFolder('1'), []);
  queryClient.setQueryData(queryKeys.recipes.list({ sort: 'new', tag: 'a' }), ['recipe']);

  // There is no need to await this: the queries are marked before the method first waits.
  queryClient.invalidateQueries({ queryKey: queryKeys.chats.folders(), exact: true });
  expect([isStale(queryKeys.chats.folders()), isStale(queryKeys.chats.inFolder('1'))]).toEqual([true, false]);

  queryClient.invalidateQueries({ queryKey: queryKeys.chats.all });
  expect([isStale(queryKeys.chats.inFolder('1')), isStale(queryKeys.chats.detail('1'))]).toEqual([
    true,
    true,
  ]);
  // Keys are hashed with their object fields sorted, so the order of `sort` and `tag` makes no
  // difference.
  expect(queryClient.getQueryData(queryKeys.recipes.list({ tag: 'a', sort: 'new' }))).toEqual(['recipe']);
});

test('a record that no longer exists leaves the cache, and its screen gets the error', async () => {
  const queryKey = queryKeys.meetings.detail('1');
  const answers = [{ title: 'Crew' }, { httpStatus: 503 }, { httpStatus: 404 }];
  const queryFn = async () => {
    // The last answer is never used up, so each request after the 503 gets the 404.
    const [answer] = answers.length > 1 ? answers.splice(0, 1) : answers;
    if (answer && 'httpStatus' in answer) throw answer;
    return answer;
  };
  const observer = new QueryObserver(queryClient, { queryKey, queryFn, retry: false });
  const stop = observer.subscribe(() => {});
  await jest.advanceTimersByTimeAsync(1);
  await observer.refetch();
  // An error other than "not found" leaves the cached record on screen.
  expect(observer.getCurrentResult()).toMatchObject({ data: { title: 'Crew' }, isError: true });

  // The observer keeps the query active, so it isn't removed but requested again. The 404 then
  // makes the cache's `onError` clear the data.
  forgetRecord(queryKey);
  await jest.advanceTimersByTimeAsync(1);
  expect(observer.getCurrentResult()).toMatchObject({ data: undefined, isError: true });
  stop();
});

test('a list that is invalidated during its first request is loaded once more, however often that happens', async () => {
  const stored: string[] = [];
  const queryFn = jest.fn(async () => {
    // Copied before the wait, so the response shows what was stored when the request began. The
    // first one is therefore empty, although the document is added halfway through.
    const answer = [...stored];
    await wait(1000);
    return answer;
  });
  const queryKey = queryKeys.documents.byProject('1');
  const list = new QueryObserver(queryClient, { queryKey, queryFn });
  const stop = list.subscribe(() => {});
  await jest.advanceTimersByTimeAsync(500);
  stored.push('Rules.md');
  // Both calls wait for the first response, at 1000 ms. The first then starts a reload and the
  // second joins it, so there are two requests in all, and the reload ends at 2000 ms.
  const shown = [0, 1].map(async () => {
    await queryClient.invalidateQueries({ queryKey });
    return list.getCurrentResult().data;
  });
  await jest.advanceTimersByTimeAsync(1500);
  expect(await Promise.all(shown)).toEqual([['Rules.md'], ['Rules.md']]);
  expect(queryFn).toHaveBeenCalledTimes(2);
  stop();
});

test('a recent change stays on screen while the service answers without it, and is loaded again later', async () => {
  const queryKey = queryKeys.documents.byProject('2');
  let stored = [
    { id: '1', name: 'Old' },
    { id: '2', name: 'Gone' },
  ];
  const queryFn = jest.fn(async () => stored);
  const list = new QueryObserver<typeof stored>(queryClient, { queryKey, queryFn });
  const stop = list.subscribe(() => {});
  await jest.advanceTimersByTimeAsync(1);

  // One write with two changes: document 1 is renamed and document 2 removed. The next response
  // still has neither change.
  queryClient.setQueryData<typeof stored>(queryKey, (list) =>
    list?.slice(0, 1).map((document) => ({ ...document, name: 'New' })),
  );
  await queryClient.invalidateQueries({ queryKey });
  expect(list.getCurrentResult().data).toEqual([{ id: '1', name: 'New' }]);

  stored = [
    { id: '1', name: 'New' },
    { id: '3', name: 'Somebody else’s' },
  ];
  // The later reload waits for `STALE_FOR_MS` and then for the next full two seconds of the clock.
  // At 12,500 ms, for example, that adds 1500 ms, and it never adds more than 2000.
  await jest.advanceTimersByTimeAsync(STALE_FOR_MS + 2000);
  expect(list.getCurrentResult().data).toEqual(stored);
  // The first load, the one after the invalidation, and the later one.
  expect(queryFn).toHaveBeenCalledTimes(3);
  stop();
});

test('a confirmed change of a record shows in every list, even in one that is loaded later', async () => {
  const [rome, oslo] = [
    { id: 'r', name: 'Rome' },
    { id: 'o', name: 'Oslo' },
  ];
  const stored = { pages: [{ contexts: [rome, oslo] }] };
  // Each name is a key of its own, so every new name causes a real request instead of returning a
  // cached copy.
  const read = (name: string) => queryClient.fetchQuery({ queryKey: [name], queryFn: async () => stored });
  await read('seen');

  showChange('r', { name: 'Roma' });
  showChange('o', null);
  const now = { pages: [{ contexts: [{ id: 'r', name: 'Roma' }] }] };
  expect(queryClient.getQueryData(['seen'])).toEqual(now);
  expect(await read('opened now')).toEqual(now);

  // Somebody else’s newer name.
  stored.pages = [{ contexts: [{ id: 'r', name: 'Rom' }, oslo] }];
  // 'Rom' is neither the old name nor the one written here, so it must not be replaced by 'Roma'.
  // Oslo is unchanged in the response and stays deleted.
  expect(await read('opened later')).toEqual({ pages: [{ contexts: [{ id: 'r', name: 'Rom' }] }] });
  await jest.advanceTimersByTimeAsync(STALE_FOR_MS);
  expect(await read('opened at last')).toEqual(stored);
});

test('a count changes once in each copy, even if the new count of one is the old count of another', async () => {
  const read = (key: string, count: number) =>
    queryClient.fetchQuery({ queryKey: [key], queryFn: async () => [{ id: 'counted', count }] });
  await read('older', 5);
  await read('newer', 6);
  // One copy goes from 5 to 6 and the other from 6 to 7. If the change were recognised by its
  // values alone, the first copy's new 6 could be raised again to 7.
  showCountChange('counted', 'count', 1);
  showChange('another', null);
  const counts = ['older', 'newer'].map((key) => queryClient.getQueryData([key]));
  expect(counts).toEqual([[{ id: 'counted', count: 6 }], [{ id: 'counted', count: 7 }]]);
});

test('a new record stays in its list while the service answers without it', async () => {
  const queryKey = queryKeys.projects.list();
  const old = { id: 'old' };
  let stored = [old];
  const read = () => queryClient.fetchQuery({ queryKey, queryFn: async () => stored });
  await read();
  showNew(queryKey, { id: 'new' }, 'last');
  expect(await read()).toEqual([old, { id: 'new' }]);
  stored = [old, { id: 'new' }];
  // Once the service has the record too, it must not appear twice.
  expect(await read()).toEqual(stored);
});

test('a new record also shows in a list that is loaded later, with pages or without, and the list’s count grows', async () => {
  const read = (queryKey: string[], stored: unknown) =>
    queryClient.fetchQuery({ queryKey, queryFn: async () => stored });
  const [old, made] = [{ id: 'old' }, { id: 'new' }];
  // Neither list is cached yet. The record is expected at the front when they load, even though
  // 'last' is passed here.
  showNew(['whole'], made, 'last');
  showNewIn(['pages'], (items) => ({ pages: [{ items }] }), made);
  expect(await read(['whole'], [old])).toEqual([made, old]);
  const pages = [{ items: [old], total: 1 }, { items: [] }];
  // Only the first page gets the record and a higher total. The second has no total and must not
  // gain one.
  expect(await read(['pages'], { pages })).toEqual({
    pages: [{ items: [made, old], total: 2 }, { items: [] }],
  });
  showChange('old', null);
  expect(queryClient.getQueryData(['pages'])).toMatchObject({ pages: [{ items: [made], total: 1 }, {}] });
});

test('the count of a list is right after one record was made and another deleted', async () => {
  const queryKey = ['documents'];
  const read = (id: string) =>
    queryClient.fetchQuery({ queryKey, queryFn: async () => ({ pages: [{ items: [{ id }], total: 1 }] }) });
  await read('draft');
  showNewIn(queryKey, (items) => ({ pages: [{ items }] }), { id: 'fair copy' });
  expect(queryClient.getQueryData(queryKey)).toMatchObject({ pages: [{ total: 2 }] });
  // One record was added and one removed, so the total is 1 + 1 - 1 = 1.
  showChange('draft', null);
  expect(await read('fair copy')).toEqual({ pages: [{ items: [{ id: 'fair copy' }], total: 1 }] });
});

test('a page that is reloaded right after a change loads its queries twice', async () => {
  const queryKey = queryKeys.projects.list();
  void queryClient.invalidateQueries({ queryKey });
  // Lets the time until which responses may be old reach the storage. `clear` then drops the
  // timers, as a reload would, but leaves that stored time.
  await jest.advanceTimersByTimeAsync(1);
  queryClient.clear();

  queryClient.mount();
  const queryFn = jest.fn(async () => []);
  const stop = new QueryObserver(queryClient, { queryKey, queryFn }).subscribe(() => {});
  await jest.advanceTimersByTimeAsync(2 * STALE_FOR_MS);
  // Once when the observer subscribes, and once because `mount` finds the stored time and plans a
  // reload of all queries.
  expect(queryFn).toHaveBeenCalledTimes(2);
  stop();
  queryClient.unmount();
});

test('a page that is reloaded right after a change still shows it, but only to the same user', async () => {
  const queryKey = ['plan'];
  const old = {
    text: 'A long text',
    pages: [
      {
        steps: [
          { id: '1', title: 'One' },
          { id: '2', title: 'Two', inputs: [{ ref: 'A' }] },
        ],
      },
    ],
  };
  // Each response is a fresh copy, so no objects are shared between the cache and `old`.
  const read = (client: typeof queryClient) =>
    client.fetchQuery({ queryKey, queryFn: async () => structuredClone(old), staleTime: 0 });
  // The user has to be known before the write, because the stored changes may only be shown to
  // that user.
  noteSignedInUser('ana');
  const now = await read(queryClient);
  const [one, two] = now.pages[0]?.steps ?? [];
  const changed = {
    ...now,
    pages: [{ steps: [one, { ...two, title: 'Zwei', inputs: [{ ref: 'A' }, { ref: 'B' }] }] }],
  };
  queryClient.setQueryData(queryKey, changed);
  // Losing the focus stores the recent writes. Setting undefined returns to React Query's own
  // detection. As regaining the focus also starts a load that removes the stored entry, `left` is
  // read right afterwards.
  focusManager.setFocused(false);
  focusManager.setFocused(undefined);
  const left = (await keyValueStore.getItem('recent-writes')) ?? '';
  // Only what has changed is stored.
  expect(left).not.toMatch(/A long text|One/);

  for (const [user, shown] of [
    ['ana', changed],
    ['ben', old],
  ])
    await jest.isolateModulesAsync(async () => {
      // The isolated registry creates these modules anew, with empty memory, as on a reloaded
      // page. All of them have to come from it, or they wouldn't share their state.
      const anew = {
        ...require('./device/storage/keyValueStore'),
        ...require('./session/userChange'),
        ...require('./recentWrites'),
        ...require('./queryClient'),
      };
      // This has to come before `mount`, which reads the entry and then removes it.
      await anew.keyValueStore.setItem('recent-writes', left);
      anew.queryClient.mount();
      await jest.advanceTimersByTimeAsync(1);
      anew.noteSignedInUser(user);
      expect(await read(anew.queryClient)).toEqual(shown);
      anew.queryClient.unmount();
      anew.queryClient.clear();
    });
});

test('a cached record that another device has just made counts as late, not gone', async () => {
  const made = (ageMs: number) => ({
    id: `${ageMs}`,
    created_at: new Date(Date.now() - ageMs).toISOString(),
  });
  queryClient.setQueryData(['chats'], { pages: [{ chats: [made(1000), made(60_000), made(-60_000)] }] });
  const askedFor = async (id: string) => {
    // A final 200 means that the request was sent three times, a 406 that it was given up before
    // the third.
    const statuses = [406, 406, 200];
    const send = async () => new Response(null, { status: statuses.shift() });
    // Not awaited yet, since the pauses between attempts only end when the fake clock advances.
    const response = retryWhileNotFound({ url: `/rest/v1/chats?id=eq.${id}` }, send);
    await jest.advanceTimersByTimeAsync(STALE_FOR_MS);
    return (await response).status;
  };
  // The last record's date is in the future, as after a clock was set back.
  expect([await askedFor('1000'), await askedFor('60000'), await askedFor('-60000')]).toEqual([
    200, 406, 406,
  ]);
});

test('a record that was just deleted doesn’t come back with an outdated response', async () => {
  const queryKey = ['kit'];
  const read = () =>
    queryClient.fetchQuery({ queryKey, queryFn: async () => ({ name: 'Kit' }), staleTime: 0 });
  await read();
  queryClient.setQueryData(queryKey, null);
  // Both are checked because they are corrected separately: `fetchQuery` adjusts the value it
  // returns, and the cache adjusts the data it stores. The read comes first, so the cache is
  // examined after the outdated response.
  expect([await read(), queryClient.getQueryData(queryKey)]).toEqual([null, null]);
});
