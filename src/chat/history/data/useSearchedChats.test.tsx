import { renderHook, waitFor } from '@testing-library/react-native';
import { QueryProvider } from '@/services/QueryProvider';
import { queryClient } from '@/services/queryClient';
import { storeRows, timeAt } from '@/testing/testChats';
import { prepareQueries, signInNewUser } from '@/testing/testUser';
import { useSearchedChats } from './useSearchedChats';

beforeAll(prepareQueries);
beforeEach(async () => void (await signInNewUser()));
afterEach(() => queryClient.clear());

test('a search finds chats whose page hasn’t come yet, and none twice', async () => {
  const titles = ['Tide table', ...Array(31).fill('Another'), 'Oldest tide'];
  await storeRows(
    'chats',
    titles.map((title, index) => ({ title, updated_at: timeAt(100 - index) })),
  );
  const { result, rerender } = renderHook(useSearchedChats, {
    wrapper: QueryProvider,
    initialProps: '',
  });
  await waitFor(() => expect(result.current.unstarredChats).toHaveLength(30));
  rerender('tide');
  expect(result.current.isLoading).toBe(true);
  await waitFor(() => expect(result.current.isLoading).toBe(false));
  const found = result.current.unstarredChats.filter(({ title }) => /tide/i.test(title));
  expect(found.map(({ title }) => title)).toEqual(['Tide table', 'Oldest tide']);
});
