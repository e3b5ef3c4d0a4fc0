/*
 * Checks the pure functions that change a `Browsing` by chaining them and reading the outcome
 * through `describeFilters`.
 */
import { DEFAULT_BROWSING, describeFilters, withFilter, withoutFilters, withTab } from './browsing';

/**
 * The default tab is recipes, so all three values land in the filters of that tab.
 */
const filtered = withFilter(
  withFilter(withFilter(DEFAULT_BROWSING, 'type', 'agent'), 'category', 'coding'),
  'sort',
  'most_used',
);

test('each tab keeps its own filters, and a reset changes only the current tab', () => {
  const artifacts = withTab(filtered, 'artifacts');
  expect(describeFilters(artifacts, 'en')).toMatchObject({
    summary: ['Trending'],
    areActive: false,
    offered: [{ name: 'sort' }],
  });

  // The reset happens while artifacts are current, so the recipes still have their three filters
  // on return.
  const back = withTab(withoutFilters(artifacts), 'recipes');
  expect(describeFilters(back, 'en')).toMatchObject({
    summary: ['Popular', 'Coding', 'Agents'],
    areActive: true,
  });
  expect(withoutFilters(back)).toEqual(DEFAULT_BROWSING);
});

// The way back doesn't restore favourites, since `withTab` keeps no record of the earlier scope.
test.each([
  ['favorites', 'public'],
  ['enterprise', 'enterprise'],
] as const)('after a visit to the artifacts, the scope %s becomes %s', (scope, after) => {
  expect(withTab(withTab({ ...DEFAULT_BROWSING, scope }, 'artifacts'), 'recipes').scope).toBe(after);
});
