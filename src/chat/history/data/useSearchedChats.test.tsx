/*
 * Runs the search hook on stored chats, to check how it joins the service's matches with the
 * loaded chats. Each test stores its chats first. `search` then renders the hook with an empty
 * text, waits for the first 30 chats and only then enters the text.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { QueryProvider } from '@/services/QueryProvider';
import { queryClient } from '@/services/queryClient';
import { storeRows, timeAt } from '@/testing/testChats';
import { prepareQueries, signInNewUser } from '@/testing/testUser';
import { useSearchedChats } from './useSearchedChats';

beforeAll(prepareQueries);
beforeEach(async () => void (await signInNewUser()));
afterEach(() => queryClient.clear());

/**
 * The time falls with the index, so titles further back belong to older chats.
 */
const storeChats = (titles: string[]) =>
  storeRows(
    'chats',
    titles.map((title, index) => ({ title, updated_at: timeAt(900 - index) })),
  );

async function search(text: string) {
  const { result, rerender } = renderHook(useSearchedChats, { wrapper: QueryProvider, initialProps: '' });
  await waitFor(() => expect(result.current.unstarredChats).toHaveLength(30));
  rerender(text);
  // The debounced text still differs from the new one, which already counts as loading.
  expect(result.current.isLoading).toBe(true);
  await waitFor(() => expect(result.current.isLoading).toBe(false));
  return {
    result,
    found: () => result.current.unstarredChats.flatMap(({ title }) => (/tide/i.test(title) ? title : [])),
  };
}

test('a search finds chats that aren’t loaded yet, without duplicates', async () => {
  // Of these 33 chats, 30 are loaded. The first title is loaded and also matches, so it could
  // appear twice. The last can only come from the service.
  await storeChats(['Tide table', ...Array(31).fill('Another'), 'Oldest tide']);
  const { found } = await search('tide');
  expect(found()).toEqual(['Tide table', 'Oldest tide']);
});

test('a search with many matches shows their number, and loads the rest on request', async () => {
  // The 31 newer chats fill the loaded 30, so all 53 matches come from the service.
  await storeChats([...Array(31).fill('Another'), ...Array(53).fill('Tide')]);
  const { result, found } = await search('tide');
  expect([found().length, result.current.matchCount, result.current.hasMore]).toEqual([50, 53, true]);
  await act(() => result.current.loadMore());
  await waitFor(() => expect(result.current.hasMore || result.current.isLoadingMore).toBe(false));
  expect([found().length, result.current.matchCount]).toEqual([53, undefined]);
});
