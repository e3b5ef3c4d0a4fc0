/*
 * Runs a `PagedList` on a real infinite query whose requests stay open until the test answers
 * them. Each request is added to `asked` with its page number, so the tests check both what is
 * drawn and which pages were requested, in which order. The helpers act as the server or the user,
 * and each waits for the follow-up work before the test goes on.
 */
import { useInfiniteQuery } from '@tanstack/react-query';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { RefreshControl } from 'react-native';
import { queryClient } from '@/services/queryClient';
import { renderUi } from '@/testing/renderUi';
import { Text } from '../controls/Text';
import { ScreenFrame } from '../ScreenFrame';
import { joinPages } from './listSource';
import { PagedList } from './PagedList';

type Page = { ids: string[]; next?: number };

/**
 * The functions that end each request are kept with its page, so a test can hold a refresh open
 * while it scrolls.
 */
let asked: { page: number; resolve: (page: Page) => void; reject: (error: Error) => void }[];

function Names() {
  const source = useInfiniteQuery({
    queryKey: ['names'],
    queryFn: ({ pageParam: page }) =>
      new Promise<Page>((resolve, reject) => asked.push({ page, resolve, reject })),
    initialPageParam: 0,
    // A page without `next` gives undefined, which tells the query that there are no more pages.
    getNextPageParam: ({ next }) => next,
    retry: false,
  });
  return (
    <ScreenFrame onRefresh={source.refetch}>
      <PagedList
        testID="names"
        source={source}
        data={joinPages(source.data, ({ ids }) => ids.map((id) => ({ id })))}
        keyExtractor={({ id }) => id}
        renderItem={({ item }) => <Text>{item.id}</Text>}
        empty={<Text>Nobody</Text>}
      />
    </ScreenFrame>
  );
}

/**
 * The next steps follow from timers that start each other. On a busy machine, they need several turns of the event
 * loop, not more time.
 */
const settle = (action: () => void) =>
  act(async () => {
    action();
    for (let turn = 0; turn < 10; turn++) await new Promise((resolve) => setTimeout(resolve, 3));
  });
/**
 * Ends the latest request only. `fail` does the same with an error.
 */
const answer = (page: Page) => settle(() => asked.at(-1)?.resolve(page));
const fail = () => settle(() => asked.at(-1)?.reject(new Error('No')));
/**
 * Calls the handler directly, in place of the pull gesture.
 */
const pull = () => settle(() => screen.UNSAFE_getByType(RefreshControl).props.onRefresh());
const retry = () => settle(() => fireEvent.press(screen.getByRole('button', { name: 'Try again' })));
/**
 * The offset of 2500 plus the visible 844 is 3344, which is past the content's 3000, so the list
 * counts its end as reached.
 */
const scrollToEnd = () =>
  settle(() =>
    fireEvent.scroll(screen.getByTestId('names'), {
      nativeEvent: {
        contentOffset: { x: 0, y: 2500 },
        contentSize: { width: 390, height: 3000 },
        layoutMeasurement: { width: 390, height: 844 },
      },
    }),
  );
const pages = () => asked.map(({ page }) => page);
/**
 * Thirty rows fill the window, so page 1 isn't requested until something scrolls to the end.
 */
const longPage = { ids: Array.from({ length: 30 }, (_, index) => `Name ${index}`), next: 1 };

beforeEach(async () => {
  asked = [];
  // The query's cache is shared by the tests under one key. Without this, a test would start with
  // the rows of the one before.
  queryClient.clear();
  await renderUi(<Names />);
});

test('a failure isn’t shown as an empty list', async () => {
  expect(screen.getByLabelText('Loading')).toBeOnTheScreen();
  await fail();
  expect(screen.getByText("Couldn't load this list")).toBeOnTheScreen();
  expect(screen.queryByText('Nobody')).toBeNull();
  await retry();
  await answer({ ids: [] });
  expect(screen.getByText('Nobody')).toBeOnTheScreen();
});

test('pages are loaded until the window is full, even after empty ones, and a repeated row is shown once', async () => {
  await answer({ ids: [], next: 1 });
  await answer({ ids: [], next: 2 });
  await answer({ ids: ['Ana'], next: 3 });
  await answer({ ids: ['Ana', 'Ben'] });
  // Two empty pages and then a single row leave the window unfilled, so the list goes on by itself
  // until page 3 has no `next`.
  expect(pages()).toEqual([0, 1, 2, 3]);
  // Ana is on pages 2 and 3 but is drawn once, which leaves two texts: Ana and Ben.
  expect(screen.getAllByText(/Ana|Ben/)).toHaveLength(2);
});

test('if the end is reached during a refresh, the next page is loaded after it', async () => {
  await answer(longPage);
  await pull();
  await scrollToEnd();
  // The second 0 is the refresh. Page 1 has to wait until that has been answered.
  expect(pages()).toEqual([0, 0]);
  await answer(longPage);
  expect(pages()).toEqual([0, 0, 1]);
});

test('a page that has failed is only requested again by the user', async () => {
  await answer(longPage);
  await scrollToEnd();
  await fail();
  await scrollToEnd();
  // Reaching the end again adds no request, or a failing page would be requested at each scroll.
  expect(pages()).toEqual([0, 1]);
  expect(screen.getByText("Couldn't load more")).toBeOnTheScreen();
  await retry();
  expect(pages()).toEqual([0, 1, 1]);
});

test('after a failed refresh, the end of the rows offers to load more', async () => {
  await answer(longPage);
  await pull();
  await fail();
  await scrollToEnd();
  expect(pages()).toEqual([0, 0]);
  // The first button belongs to the failed refresh above the rows, and the second to the end of
  // the rows. Pressing the second requests page 1, not page 0.
  const [, below] = screen.getAllByRole('button', { name: 'Try again' });
  await settle(() => below && fireEvent.press(below));
  expect(pages()).toEqual([0, 0, 1]);
});

test('if the end is reached after a failed refresh, the next page is loaded after a successful one', async () => {
  await answer(longPage);
  await pull();
  await fail();
  await scrollToEnd();
  await pull();
  // The third 0 is the new refresh. The earlier arrival at the end is remembered, so page 1
  // follows its answer without another scroll.
  expect(pages()).toEqual([0, 0, 0]);
  await answer(longPage);
  expect(pages()).toEqual([0, 0, 0, 1]);
});

test('a failed refresh keeps the rows and shows an error', async () => {
  await answer({ ids: ['Ana'] });
  await pull();
  await fail();
  expect(screen.getByText('Ana')).toBeOnTheScreen();
  expect(screen.getByText("Couldn't refresh this list")).toBeOnTheScreen();
  // The pull indicator must also stop when the refresh fails.
  expect(screen.UNSAFE_getByType(RefreshControl).props.refreshing).toBe(false);
});
