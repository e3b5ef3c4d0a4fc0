/*
 * Checks how edits that show before the service answers are kept, rolled back, and combined with
 * later edits and late responses. The tests share one `queryClient`, which gets the same two names
 * before each test and is emptied after it, so that no test sees the data of another.
 */
import { MutationObserver } from '@tanstack/react-query';
import { cacheEdit, editOptimistically, optimistically } from './optimistic';
import { queryClient } from './queryClient';
import { showChange } from './showChange';

/**
 * One part longer than the key in `without`, which therefore has to match by prefix.
 */
const key = ['names', 'all'];
const without = (name: string) => [
  cacheEdit<string[]>(['names'], (names) => names.filter((n) => n !== name)),
];

beforeEach(() => queryClient.setQueryData(key, ['Ana', 'Ben']));
afterEach(() => queryClient.clear());

test.each([
  ['stays if the service accepts it', () => Promise.resolve(), ['Ben']],
  ['is undone if the service refuses it', () => Promise.reject(new Error('No')), ['Ana', 'Ben']],
])('an edit shows at once and %s', async (_case, answer, after) => {
  let meanwhile: unknown;
  const mutationFn = (_name: string) => {
    // `onMutate` has finished before this runs, so the snapshot already contains the edit.
    meanwhile = queryClient.getQueryData(key);
    return answer();
  };
  const removal = new MutationObserver(queryClient, { mutationFn, gcTime: 0, ...optimistically(without) });
  await removal.mutate('Ana').catch(() => {});
  expect(meanwhile).toEqual(['Ben']);
  // No observer shows the query, so it isn't loaded again and stays marked in both cases.
  expect(queryClient.getQueryState(key)).toMatchObject({ data: after, isInvalidated: true });
});

test('undoing one edit leaves another as it is', async () => {
  queryClient.setQueryData(key, ['Ana', 'Ben', 'Cem']);
  const rollBack = await editOptimistically(without('Ana'));
  await editOptimistically(without('Ben'));
  // The data is now ['Cem'], not this edit's own result ['Ben', 'Cem'], so only the removal of Ana
  // may be reversed.
  rollBack();
  expect(queryClient.getQueryData(key)).toEqual(['Ana', 'Cem']);
});

test('a refused edit doesn’t come back when a later one is undone', async () => {
  const queryKey = ['title'];
  const read = () =>
    queryClient.fetchQuery({ queryKey, queryFn: async () => ({ title: 'Old' }), staleTime: 0 });
  await read();
  const name = (title: string) => editOptimistically([cacheEdit<object>(queryKey, () => ({ title }))]);
  const rollbacks = [await name('New'), await name('Newer')];
  // The older edit is undone first. This has to change what the later rollback restores from 'New'
  // to 'Old'.
  for (const rollBack of rollbacks) rollBack();
  expect([queryClient.getQueryData(queryKey), await read()]).toEqual([{ title: 'Old' }, { title: 'Old' }]);
});

test("a response that was already on its way doesn't undo the edit", async () => {
  let answer = (_names: string[]) => {};
  const queryFn = () =>
    new Promise<string[]>((resolve) => {
      answer = resolve;
    });
  // `staleTime: 0` forces a request although the names were just written.
  const loading = queryClient.prefetchQuery({ queryKey: key, queryFn, staleTime: 0 });
  await editOptimistically(without('Ana'));
  answer(['Ana', 'Ben']);
  await loading;
  expect(queryClient.getQueryData(key)).toEqual(['Ben']);
});

test("undoing an edit doesn't bring back data that a sign-out has removed", async () => {
  const rollBack = await editOptimistically(without('Ana'));
  queryClient.clear();
  // The updater gets undefined for the removed entry and returns it, so nothing is written.
  rollBack();
  expect(queryClient.getQueryData(key)).toBeUndefined();
});

test('an edit also shows in a list that is loaded later and still outdated', async () => {
  const before = [{ id: 'a', title: 'Old', isStarred: false }];
  queryClient.setQueryData(['shown'], before);
  for (const title of ['New', 'Newer']) {
    await editOptimistically([
      cacheEdit(['shown'], (list: object[]) => list.map((item) => ({ ...item, title }))),
    ]);
    showChange('a', { title });
  }
  // The response still says 'Old', so both renames have to carry over to it.
  expect(await queryClient.fetchQuery({ queryKey: ['other'], queryFn: async () => before })).toEqual([
    { id: 'a', title: 'Newer', isStarred: false },
  ]);
});
