import { mergeChange } from './mergeChange';

type Colors = {
  primary?: string;
  accent?: string;
  semantic?: Record<string, string>;
  chart?: string[];
  steps?: object[];
};

test.each<[string, Colors, Colors, Colors, Colors]>([
  [
    'another member',
    { primary: 'b' },
    { primary: 'a' },
    { primary: 'a', accent: 'x' },
    { primary: 'b', accent: 'x' },
  ],
  ['a member that is cleared', {}, { accent: 'a' }, { accent: 'a', primary: 'x' }, { primary: 'x' }],
  ['the same member', { primary: 'b' }, { primary: 'a' }, { primary: 'x' }, { primary: 'b' }],
  [
    'a member in a record that I have emptied',
    {},
    { semantic: { info: 'a' } },
    { semantic: { info: 'a', error: 'x' } },
    { semantic: { error: 'x' } },
  ],
  [
    'items of a list',
    { chart: ['a', 'c'] },
    { chart: ['a', 'b'] },
    { chart: ['b', 'x'] },
    { chart: ['c', 'x'] },
  ],
  [
    'a record of a list',
    { steps: [{ id: '1', label: 'mine' }, { id: '2' }] },
    { steps: [{ id: '1' }, { id: '2' }] },
    { steps: [{ id: '1', hint: 'x' }, { id: '3' }] },
    { steps: [{ id: '1', label: 'mine', hint: 'x' }, { id: '3' }] },
  ],
])('what others change meanwhile stays: %s', (_what, mine, before, now, merged) => {
  expect(mergeChange(mine, before, now)).toEqual(merged);
});
