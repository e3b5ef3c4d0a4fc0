/*
 * Checks the planner's three outcomes: stretching, shrinking and scrolling. Each row gives
 * headers, rows and available width, then the expected widths and scroll flag.
 */
import { planTableColumns } from './planTableColumns';

/**
 * Beyond the cap of 28 characters, so its natural width is 28 × 7.4 + 24 = 231.2, rounded up to
 * 232.
 */
const long = 'x'.repeat(40);
const columns = (count: number, text: string) => Array.from({ length: count }, () => text);

test.each([
  ['a table without cells has no columns', [], [], 300, [], false],
  ['no columns are planned without any space', ['a'], [['b']], 0, [], false],
  ['a narrow table is stretched', ['Name', 'Value'], [['a', '1']], 300, [150, 150], false],
  ['narrow columns keep the minimum width', [long, 'a', 'b'], [], 330, [138, 96, 96], false],
  ['columns of the same length share the width', columns(4, long), [], 400, [100, 100, 100, 100], false],
  ['a table that can’t fit scrolls', columns(5, long), [], 400, [232, 232, 232, 232, 232], true],
  [
    'the longest line of a column determines its width',
    ['a'.repeat(9), 'b'],
    [['c\n  cc  ', 'd', 'e']],
    312,
    [104, 104, 104],
    false,
  ],
  ['the widths are whole numbers', ['a', 'b'], [], 301.5, [151, 151], false],
])('%s', (_, headers, rows, available, widths, scrolls) =>
  expect(planTableColumns(headers, rows, available)).toEqual({ widths, scrolls }),
);
