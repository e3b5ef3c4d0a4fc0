/*
 * Runs the hook on a real list state and checks the list and the field's text after typing,
 * adding, removing and choosing. `onChange` feeds `values` back into the hook, so each step builds
 * on the render that the step before it caused.
 */
import { act, renderHook } from '@testing-library/react-native';
import { useState } from 'react';
import { useAddItemField } from './useAddItemField';

const isSame = (entry: string, other: string) => entry.toLowerCase() === other.toLowerCase();

function openList(start: string[], options: { clearsDuplicates?: boolean } = {}) {
  const { result } = renderHook(() => {
    const [values, onChange] = useState(start);
    return { values, ...useAddItemField({ values, onChange, isSame, ...options }) };
  });
  const type = (text: string) => act(() => result.current.field.onChangeText(text));
  const add = () => act(() => result.current.field.onAdd());
  // `list` is a function because each render replaces `result.current`; a stored result would show
  // old values.
  return { type, add, list: () => result.current };
}

test('typed text is in the list before it is added, and is removed when it is deleted', () => {
  const { type, add, list } = openList(['Warm']);
  type('Di');
  type('Direct ');
  expect([list().values, list().addedEntries]).toEqual([['Warm', 'Direct'], ['Warm']]);
  add();
  expect([list().values, list().addedEntries, list().field.value]).toEqual([
    ['Warm', 'Direct'],
    ['Warm', 'Direct'],
    '',
  ]);
  type('Calm');
  // The index counts only added entries, and the typed one goes back to the end: Warm leaves Warm
  // and Direct, then Calm follows.
  act(() => list().removeAt(0));
  expect(list().values).toEqual(['Direct', 'Calm']);
  type('');
  expect(list().values).toEqual(['Direct']);
});

test.each([
  [false, 'warm'],
  [true, ''],
])('an entry that the list already has isn’t added again (%s)', (clearsDuplicates, left) => {
  const { type, add, list } = openList(['Warm'], { clearsDuplicates });
  type('warm');
  add();
  expect([list().values, list().field.value]).toEqual([['Warm'], left]);
});

test.each([
  ['ca', ['Calm']],
  ['Bold', ['Bold', 'Calm']],
])(
  'a suggested entry replaces “%s” if it begins with that, and is added to it otherwise',
  (typed, values) => {
    const { type, list } = openList([]);
    type(typed);
    // “calm” begins with “ca”, so “ca” leaves the list. It doesn't begin with “bold”, so Bold
    // stays.
    act(() => list().choose('Calm'));
    expect([list().values, list().field.value]).toEqual([values, '']);
  },
);
