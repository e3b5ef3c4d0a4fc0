import { mergeChange } from './mergeChange';

type Colors = {
  primary?: string;
  accent?: string;
  semantic?: Record<string, string>;
  chart?: string[];
  steps?: object[];
};

const wind = { id: '', name: 'wind', type: 'text' };
const port = { id: '', name: 'port', type: 'text' };

// The columns are the title, mine, before, now and the expected result. Where both sides changed
// the same member, mine wins: "a" became "b" here and "x" there, and "b" stays.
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
  [
    'records that only have names',
    { steps: [wind, { ...port, label: 'mine' }] },
    { steps: [wind, port] },
    { steps: [{ ...wind, type: 'slider' }, port] },
    {
      steps: [
        { ...wind, type: 'slider' },
        { ...port, label: 'mine' },
      ],
    },
  ],
  [
    'the order in which the service writes the fields of what I have removed',
    { steps: [], primary: 'b' },
    { steps: [{ role: 'reference', ref: '' }], primary: 'a' },
    { steps: [{ ref: '', role: 'reference' }], primary: 'x' },
    { steps: [], primary: 'b' },
  ],
  [
    'a list that both of us have cleared',
    { primary: 'b' },
    { primary: 'a', chart: ['a'] },
    { primary: 'x' },
    { primary: 'b' },
  ],
  ['a list that I have cleared, and others have shortened', {}, { chart: ['a', 'b'] }, { chart: ['a'] }, {}],
])('the changes of others stay: %s', (_what, mine, before, now, merged) => {
  // `toEqual` ignores members that are undefined, so a cleared member may be either missing or
  // undefined.
  expect(mergeChange(mine, before, now)).toEqual(merged);
});
