/*
 * Checks how optimistic edits change the cached lists of chats. A random test compares insertion
 * with plain sorting. The other tests work on the shared `queryClient` under the app's own keys
 * and read the lists back after an edit. The client is cleared after each test, so that no list is
 * left for the next one.
 */
import fc from 'fast-check';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { timeAt } from '@/testing/testChats';
import type { ChatRecord } from './chats';
import {
  applyOptimisticStarToggle,
  chatSortsBefore,
  insertChatIntoCache,
  moveChatToTop,
  noteNewChat,
  showNewChatInSidebar,
} from './optimisticEdits';

afterEach(() => queryClient.clear());

const chat = (id: string, microsecond: number, is_starred = false): ChatRecord => ({
  id,
  user_id: 'maya',
  title: id,
  is_starred,
  created_at: timeAt(0),
  updated_at: timeAt(microsecond),
  folder_id: null,
});

/**
 * `hasMore` describes the last page. Pages before it get true anyway, as another page follows:
 * `paged(false, [a], [b])` has true, then false.
 */
const paged = (hasMore: boolean, ...pages: ChatRecord[][]) => ({
  pages: pages.map((chats, index) => ({
    chats,
    nextCursor: null,
    hasMore: hasMore || index < pages.length - 1,
  })),
  pageParams: pages.map(() => null),
});

const inOrder = (chats: ChatRecord[]) => [...chats].sort((a, b) => (chatSortsBefore(a, b) ? -1 : 1));

/**
 * With 21 possible times for up to 30 chats, equal times are common, so the order by id is tested
 * too. As there are just 90 ids, the added chat sometimes matches a stored one.
 */
const anyChat = fc.record({ id: fc.integer({ min: 10, max: 99 }), time: fc.nat(20) });
const anyChats = fc.uniqueArray(anyChat, { maxLength: 30, selector: ({ id }) => id });

test('a chat is inserted at the right position, whether it was in the list before or not', () =>
  fc.assert(
    fc.property(
      anyChats,
      anyChat,
      fc.integer({ min: 1, max: 7 }),
      fc.boolean(),
      (others, added, size, hasMore) => {
        const stored = inOrder(others.map(({ id, time }) => chat(String(id), time)));
        const moved = chat(String(added.id), added.time);
        const rest = stored.filter(({ id }) => id !== moved.id);
        expect(insertChatIntoCache(stored, moved)).toEqual(inOrder([...rest, moved]));

        // Seven chats with a size of 3 make pages of 3, 3 and 1. Without chats there is no page,
        // and then nothing can be inserted.
        const pages = Array.from({ length: Math.ceil(stored.length / size) }, (_, page) =>
          stored.slice(page * size, (page + 1) * size),
        );
        const result = insertChatIntoCache(paged(hasMore, ...pages), moved);
        const shown = typeof result === 'object' && 'pages' in result ? result.pages : [];
        // If the chat sorts after the loaded pages, it belongs to a page that isn't loaded yet.
        const isLoaded =
          pages.length > 0 && (!hasMore || rest.some((other) => chatSortsBefore(moved, other)));
        // The pages are flattened, so a page that is left empty by removing the old copy makes no
        // difference.
        expect(shown.flatMap(({ chats }) => chats)).toEqual(isLoaded ? inOrder([...rest, moved]) : rest);
      },
    ),
  ));

// `a5` has the time 5, so it must land between `s9` and `s2`, not at the top. In the unpaged list
// only its star changes, and the count is passed through because it is a number.
test('starring moves a chat between two lists and marks it in the third, and can be undone', async () => {
  const { sidebarStarred, sidebarUnstarred, sidebarCount, list } = queryKeys.chats;
  const caches = [
    [sidebarStarred(), paged(false, [chat('s9', 9, true), chat('s2', 2, true)])],
    [sidebarUnstarred(2), paged(true, [chat('a8', 8), chat('a7', 7)], [chat('a6', 6), chat('a5', 5)])],
    [sidebarCount(), 40],
    [list(), [chat('s9', 9, true), chat('a5', 5)]],
  ] as const;
  for (const [key, data] of caches) queryClient.setQueryData(key, data);
  const shown = () => caches.map(([key]) => queryClient.getQueryData(key));
  const before = shown();

  const rollBack = await applyOptimisticStarToggle('a5', true);
  expect(shown()).toEqual([
    paged(false, [chat('s9', 9, true), chat('a5', 5, true), chat('s2', 2, true)]),
    paged(true, [chat('a8', 8), chat('a7', 7)], [chat('a6', 6)]),
    40,
    [chat('s9', 9, true), chat('a5', 5, true)],
  ]);

  rollBack();
  expect(shown()).toEqual(before);
});

test('a chat with a new message moves to the top of each list that has it', () => {
  const { sidebarUnstarred, sidebarCount, list, folders, inFolder } = queryKeys.chats;
  // `a6` starts on the second page, which stays in the list when it becomes empty.
  queryClient.setQueryData(sidebarUnstarred(2), paged(true, [chat('a8', 8), chat('a7', 7)], [chat('a6', 6)]));
  queryClient.setQueryData(sidebarCount(), 40);
  queryClient.setQueryData(list(), [chat('a8', 8), chat('a7', 7)]);
  queryClient.setQueryData(folders(), [{ id: 'f1', chat_count: 2 }]);
  queryClient.setQueryData(inFolder('f1'), [chat('a7', 7), chat('a6', 6)]);
  moveChatToTop('a6');
  const top = { id: 'a6', updated_at: expect.stringContaining('Z') };
  expect(queryClient.getQueryData(sidebarUnstarred(2))).toMatchObject({
    pages: [{ chats: [top, { id: 'a8' }, { id: 'a7' }] }, { chats: [] }],
  });
  expect(queryClient.getQueryData(inFolder('f1'))).toMatchObject([top, { id: 'a7' }]);
  expect(queryClient.getQueryData(list())).toEqual([chat('a8', 8), chat('a7', 7)]);
});

test('a new chat shows at the top of the chats without a star', () => {
  const { sidebarStarred, sidebarUnstarred } = queryKeys.chats;
  queryClient.setQueryData(sidebarStarred(), paged(false, []));
  queryClient.setQueryData(sidebarUnstarred(30), paged(false, [chat('old', 1)]));
  // Nothing observes this query, so this marks it without starting a load. `setQueryData` removes
  // the mark, so `patchCache` has to set it again.
  void queryClient.invalidateQueries({ queryKey: sidebarUnstarred(30) });
  showNewChatInSidebar(chat('new', 2));
  expect(queryClient.getQueryData(sidebarUnstarred(30))).toEqual(
    paged(false, [chat('new', 2), chat('old', 1)]),
  );
  expect(queryClient.getQueryData(sidebarStarred())).toEqual(paged(false, []));
  // The edit doesn't make the other chats up to date, so the list still has to be reloaded.
  expect(queryClient.getQueryState(sidebarUnstarred(30))?.isInvalidated).toBe(true);
});

test('a sidebar that is loaded after a chat was created contains it, even if the service doesn’t list it yet', async () => {
  noteNewChat(chat('new', 2));
  const queryKey = queryKeys.chats.sidebarUnstarred(30);
  // The 30 in the key has to equal `SIDEBAR_PAGE_SIZE`, under which the chat is noted. A
  // `staleTime` of 0 makes the second read call `queryFn` again.
  const read = (...chats: ChatRecord[]) =>
    queryClient.fetchQuery({ queryKey, queryFn: async () => paged(false, chats), staleTime: 0 });
  expect(await read(chat('old', 1))).toEqual(paged(false, [chat('new', 2), chat('old', 1)]));
  // Once the service lists the chat itself, its record with the time 3 counts, and the noted one
  // isn't added a second time.
  expect(await read(chat('new', 3))).toEqual(paged(false, [chat('new', 3)]));
});
