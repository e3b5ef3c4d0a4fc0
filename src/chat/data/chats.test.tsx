/*
 * Checks the chat lists, edits, search and creation through the real hooks and the shared query
 * cache, against a local service where a new user is signed in before each test. Most of the data
 * is stored as rows first, then the hooks are rendered and what they show is compared as text such
 * as "a b | d", with the starred titles before the bar. Failures are ordered in advance at
 * /local/faults, which can delay, refuse or lose an answer. The last group replaces fetch instead,
 * so it has to restore it after each test.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { QueryProvider } from '@/services/QueryProvider';
import { queryClient } from '@/services/queryClient';
import { supabase } from '@/services/session/supabase';
import { storeRows, timeAt } from '@/testing/testChats';
import { prepareQueries, prepareService, signInNewUser } from '@/testing/testUser';
import { chatDetailQuery, fetchChatWithMessages } from './chatDetail';
import {
  type ChatRecord,
  createChat,
  readChat,
  useChatCandidates,
  useCreateChat,
  useDeleteChat,
  useToggleStar,
  useUpdateChat,
} from './chats';
import { fetchSidebarStarredChats, useSidebarChats } from './sidebarChats';

let user: { id: string };
beforeAll(prepareQueries);
beforeEach(async () => {
  user = await signInNewUser();
});
// The cache outlives a test, so without this the next user would start with the chats of the one
// before.
afterEach(() => queryClient.clear());

const render = <Result,>(hook: () => Result) => renderHook(hook, { wrapper: QueryProvider }).result;
const titles = (chats: ChatRecord[] = []) => chats.map(({ title }) => title).join(' ');
/**
 * An empty list leaves nothing on its side of the bar, so two unstarred chats read " | one two".
 */
const shownIn = ({ starredChats, unstarredChats }: ReturnType<typeof useSidebarChats>) =>
  `${titles(starredChats)} | ${titles(unstarredChats)}`;

/** Stores chats with the newest first. Two at a time have the same time. */
const storeChats = (chatTitles: string[], columns: object = {}) => {
  // Random digits keep the ids of separate calls apart. The slice drops "0.", and the padding
  // completes a fraction with fewer than 8 digits.
  const start = Math.random().toString(16).slice(2, 10).padEnd(8, '0');
  // Ids fall as the index rises, so sorting by id settles equal times in the given order: "a" and
  // "b" share time 900, and their ids end in 900 and 899.
  return storeRows(
    'chats',
    chatTitles.map((title, index) => ({
      ...columns,
      title,
      id: `${start}-0000-4000-8000-${String(900 - index).padStart(12, '0')}`,
      updated_at: timeAt(900 - Math.floor(index / 2)),
    })),
  );
};

/** Renders the hooks that the drawer uses. */
async function openDrawer(pageSize?: number) {
  // The lists and the edits share one render, so drawer.current shows the lists as they are after
  // each edit.
  const drawer = render(() => ({
    chats: useSidebarChats({ pageSize }),
    star: useToggleStar().mutateAsync,
    rename: useUpdateChat().mutateAsync,
    remove: useDeleteChat().mutateAsync,
  }));
  await waitFor(() => expect(drawer.current.chats.isLoading).toBe(false));
  return drawer;
}

// With one chat per page, every page boundary is tested, also those between chats with the same
// time, such as "a" and "b". A cursor that held just the time would skip or repeat one of them.
test('the lists load page by page, beginning with the starred chats, without duplicates or gaps', async () => {
  await storeChats(['a', 'b', 'c'], { is_starred: true });
  await storeChats(['d', 'e', 'f', 'g', 'h']);
  const drawer = await openDrawer(1);

  const shown = () => shownIn(drawer.current.chats);
  expect(shown()).toBe('a | d');
  // Both lists have their first page at the start. After that, the starred list has to be complete
  // before the unstarred one grows.
  for (const next of [
    'a b | d',
    'a b c | d',
    'a b c | d e',
    'a b c | d e f',
    'a b c | d e f g',
    'a b c | d e f g h',
  ]) {
    act(() => void drawer.current.chats.loadMore());
    await waitFor(() => expect(shown()).toBe(next));
  }
  expect(drawer.current.chats).toMatchObject({ hasMore: false, totalCount: 8, error: null });
});

test('an optimistic update shows at once, and is undone if the service refuses it', async () => {
  const [first = '', second = ''] = await storeChats(['one', 'two']);
  const drawer = await openDrawer();
  const before = drawer.current.chats;
  const shown = () => shownIn(drawer.current.chats);

  const { star, rename, remove } = drawer.current;
  // Each entry has the edit, the lists expected before the service answers, and the HTTP method
  // that has to fail. The loop waits for the rollback, so each edit starts from the same lists.
  for (const [change, atOnce, method] of [
    [() => star({ chatId: first, isStarred: true }), 'one | two', 'PATCH'],
    [() => rename({ chatId: second, updates: { title: 'new' } }), ' | one new', 'PATCH'],
    [() => remove(first), ' | two', 'DELETE'],
  ] as const) {
    // The delay leaves time to see the optimistic state before the refusal undoes it.
    await prepareService('/local/faults', {
      for: user.id,
      method,
      delay: 100,
      status: 403,
      message: 'Not now',
    });
    // The error is caught right away and becomes a value, as the promise could otherwise reject
    // unhandled while the next line is still waiting.
    const failure = change().catch((error) => error);
    await waitFor(() => expect(shown()).toBe(atOnce));
    expect(await act(() => failure)).toMatchObject({ message: 'Not now' });
    // Compares whole rows, not just titles, so a leftover star or a changed time would be noticed
    // too.
    await waitFor(() => expect(drawer.current.chats.unstarredChats).toEqual(before.unstarredChats));
  }
});

test('a new title shows in the open chat, which still counts as outdated', async () => {
  const [chatId = ''] = await storeChats(['old']);
  const drawer = await openDrawer();
  const { queryKey } = chatDetailQuery(chatId);
  await queryClient.fetchQuery(chatDetailQuery(chatId));
  const before = queryClient.getQueryState(queryKey);

  await act(() => drawer.current.rename({ chatId, updates: { title: 'new' } }));
  expect(queryClient.getQueryData(queryKey)).toMatchObject({ title: 'new', messages: [] });
  // The patch has to keep the time of the last load. With a new time, the cached chat would count
  // as freshly loaded, although its messages weren't fetched again.
  expect(queryClient.getQueryState(queryKey)?.dataUpdatedAt).toBe(before?.dataUpdatedAt);
  await waitFor(() => expect(titles(drawer.current.chats.unstarredChats)).toBe('new'));

  await act(() => drawer.current.remove(chatId));
  expect(queryClient.getQueryData(queryKey)).toBeUndefined();
  await waitFor(() => expect(drawer.current.chats.totalCount).toBe(0));
});

// In a LIKE pattern, "%" and "_" are wildcards and the backslash escapes, so "aXb" must not be
// found for "a_b". Case is ignored, either spelling of the Bengali letter or the apostrophe finds
// both, and blank text finds every chat.
test.each([
  ['%', '100%'],
  [' a_b ', 'a_b'],
  ['\\', 'c:\\temp'],
  ['PLAN', 'Travel plans'],
  ['সম\u09df', 'সম\u09af\u09bc সম\u09df'],
  ["a's", "Maya's Maya’s"],
  ['a’s', "Maya's Maya’s"],
  ['  ', "100% a_b aXb c:\\temp Travel plans সম\u09af\u09bc সম\u09df Maya's Maya’s"],
])('the search for "%s" takes each character as it is', async (text, found) => {
  const spelled = ['সম\u09af\u09bc', 'সম\u09df', "Maya's", 'Maya’s'];
  await storeChats(['100%', 'a_b', 'aXb', 'c:\\temp', 'Travel plans', ...spelled]);
  const search = render(() => useChatCandidates(text));
  await waitFor(() => expect(search.current.data).toBeDefined());
  expect(titles(search.current.data)).toBe(found);
});

test('if the response is lost, the created chat is found, and no second one is created', async () => {
  const earlier = await createChat({});
  // With a message, the earlier chat no longer counts as empty, so the search for the lost chat
  // can't return it, although both have the same title.
  await storeRows('messages', [{ chat_id: earlier.id, role: 'user', content: 'Hello' }]);
  await prepareService('/local/faults', {
    for: user.id,
    method: 'POST',
    path: '/api/chats',
    loseAnswer: true,
  });
  const chat = await createChat({});
  expect(chat.id).not.toBe(earlier.id);
  const { data } = await supabase.from('chats').select('id');
  // The earlier chat and the one whose answer was lost. A second POST would have made it three.
  expect(data).toHaveLength(2);
});

test('a chat is created with its folder and contexts, and is kept if these can’t be saved', async () => {
  const create = render(useCreateChat).current.mutateAsync;
  const project = {
    id: 'p1',
    name: 'Reef',
    slug: 'reef',
    icon: '📁',
    color: '#3b82f6',
    documentCount: 2,
    isCommunity: false,
    creatorUsername: null,
  };
  // An empty title is replaced by the default one, just like a missing title.
  const plain = await act(() => create(''));
  expect(plain).toMatchObject({
    user_id: user.id,
    title: 'New Chat',
    folder_id: null,
    selected_projects: null,
  });

  const chat = await act(() => create({ title: 'Tides', folderId: null, selectedProjects: [project] }));
  expect(chat).toMatchObject({ title: 'Tides', selected_projects: [project] });
  expect(await queryClient.fetchQuery(chatDetailQuery(chat.id))).toMatchObject(chat);

  const warn = jest.spyOn(console, 'warn').mockImplementation(() => {});
  // Refuses the request that saves the contexts, which comes after the chat has been created.
  await prepareService('/local/faults', { for: user.id, method: 'PATCH', path: '/api/chats', status: 400 });
  expect(await act(() => create({ selectedProjects: [project] }))).toMatchObject({ title: 'New Chat' });
  const failure = await act(() => create({ folderId: 'gone' }).catch((error) => error));
  expect(failure.message).toBe('There is no such folder');
  // One warning is for the contexts that weren't saved, the other for the folder that doesn't
  // exist. Only the second failure reaches the caller.
  expect(warn).toHaveBeenCalledTimes(2);
  warn.mockRestore();
});

describe('responses that the local service never sends', () => {
  // Kept before any spy is installed, as the mock would otherwise call itself for the URLs that it
  // lets through.
  const realFetch = globalThis.fetch;
  const intercept = (path: string, answer: () => Response) =>
    jest
      .spyOn(globalThis, 'fetch')
      .mockImplementation(async (url, options) =>
        String(url).includes(path) ? answer() : realFetch(url, options),
      );
  const listStarred = () =>
    fetchSidebarStarredChats({ cursor: null, pageSize: 5, signal: new AbortController().signal });
  afterEach(() => jest.restoreAllMocks());

  // Each row is a list of arguments, so the first case passes a list with one object, and the
  // second passes the object itself.
  test.each([[[{ folder_id: 'f' }]], [{ folder_id: 'f' }]])(
    'the folder is read from %j',
    async (embedded) => {
      intercept('/rest/v1/chats', () => Response.json([{ id: 'c', chat_folders: embedded }]));
      expect((await listStarred()).chats).toMatchObject([{ folder_id: 'f' }]);
    },
  );

  // The chat is created before fetch is replaced, so it is the loading that fails and not the
  // creation.
  test.each(['chats', 'messages'])('%s of the wrong shape make loading the chat fail', async (table) => {
    const { id } = await createChat({});
    intercept(`/rest/v1/${table}`, () => Response.json({ ok: true }));
    await expect(fetchChatWithMessages(id)).rejects.toThrow('The answer is no');
  });

  // If it did, a broken answer would look to the user as if all their starred chats were gone.
  test('a response of the wrong shape doesn’t count as an empty list', async () => {
    intercept('/rest/v1/chats', () => Response.json({ ok: true }));
    await expect(listStarred()).rejects.toThrow('The answer is no');
  });

  test("a chat counts as created even if its contexts can't be sent, as a retry would create a second one", async () => {
    const warn = jest.spyOn(console, 'warn').mockImplementation(() => {});
    intercept('/settings', () => {
      throw new TypeError('Network request failed');
    });
    // readChat brings the short project into the shape that createChat expects. The list must not
    // be empty, or createChat would return before it sends any contexts.
    const selectedProjects =
      readChat({ selected_projects: [{ id: 'p', name: 'Reef' }] }).selected_projects ?? [];
    expect(await createChat({ selectedProjects })).toMatchObject({ selected_projects: selectedProjects });
    expect(warn).toHaveBeenCalledTimes(1);
  });
});

test('without a mode, the model counts as selected by the user', () => {
  expect(readChat({ model_id: 'm', selection_type: null }).selection_type).toBe('exact_model');
});
