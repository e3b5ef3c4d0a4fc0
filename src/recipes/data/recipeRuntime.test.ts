/*
 * Checks how a recipe's prompt is filled in, which entries count as valid, and what the message
 * card and the service receive. Most tests build variables with the small helpers below and pass
 * the same input through several runtime functions, because validation, prompt and card must agree
 * on each value. The last tests cover the conversions for choices, sliders, dates, labels and
 * numbers on their own.
 */
import {
  buildManualRecipeLocation,
  buildSearchRecipeLocation,
  serializeRecipeLocationValue,
} from './recipeLocation';
import type { RecipeVariable } from './recipeRecord';
import {
  effectiveValueOf,
  getFirstUnfilledKey,
  listFilledVariables,
  type RecipeFileAttachment,
  resolveRecipeVariableRuntime,
} from './recipeRuntime';
import {
  dateBoundsOf,
  readChoices,
  readNumber,
  sliderOf,
  toggleMultiselect,
  toNumberText,
  toTitleCase,
} from './variableValues';

/**
 * The id equals the name, so the entry for `variable('a')` belongs under the key "id:a" unless
 * `more` changes the id.
 */
const variable = (name: string, more: Partial<RecipeVariable> = {}) => ({
  id: name,
  name,
  type: 'text',
  ...more,
});
const file = (name: string, type: RecipeFileAttachment['type']) => ({
  id: name,
  name,
  type,
  uri: `file:${name}`,
  mimeType: 'x/y',
});
/**
 * The latitude is text with spaces and is read as 28.2. The longitude isn't a number, so it is
 * left out of the stored place.
 */
const POKHARA = serializeRecipeLocationValue(
  buildSearchRecipeLocation({ label: 'Pokhara', latitude: ' 28.2 ', longitude: 'x' }),
);
const [a, b] = [variable('a'), variable('b')];

// "$& $1" must arrive unchanged, which a plain `replace` with a string would not ensure. In the
// next two rows only the order of the variables differs: `a` brings in {{b}}, which is filled only
// if `b` comes later. An empty entry falls back to the default, but one of spaces doesn't, and
// then leaves the placeholder. The id " x " is trimmed for the key but not for the placeholder. A
// chosen place without a longitude clears that placeholder, while text that isn't a place leaves
// both.
test.each<[string, RecipeVariable[], Record<string, string>, string]>([
  ['{{a}} {{b}} {{c}}', [a, b], { 'id:a': '$& $1' }, '$& $1 {{b}} {{c}}'],
  ['{{a}}', [a, b], { 'id:a': '{{b}}', 'id:b': 'x' }, 'x'],
  ['{{a}}', [b, a], { 'id:a': '{{b}}', 'id:b': 'x' }, '{{b}}'],
  ['{{a}}', [variable('a', { defaultValue: 'd' })], { 'id:a': '' }, 'd'],
  ['{{a}}', [variable('a', { defaultValue: 'd' })], { 'id:a': '  ' }, '{{a}}'],
  ['{{a}} {{ x }} {{x}}', [variable('a', { id: ' x ' })], { 'id:x': '1' }, '1 1 {{x}}'],
  [
    '{{a}} {{a.latitude}} [{{a.longitude}}]',
    [variable('a', { type: 'location' })],
    { 'id:a': POKHARA },
    'Pokhara 28.2 []',
  ],
  ['{{a}} {{a.city}}', [variable('a', { type: 'location' })], { 'id:a': 'Pokhara' }, '{{a}} {{a.city}}'],
])('%s resolves (%#)', (template, variables, values, prompt) => {
  expect(resolveRecipeVariableRuntime({ template, variables, values }).resolvedPrompt).toBe(prompt);
});

test('the card shows names, and the service gets ids and places', () => {
  const variables = [
    variable('p', { type: 'project' }),
    variable('l', { type: 'location' }),
    variable('f', { type: 'file' }),
    a,
  ];
  const input = {
    values: { 'id:p': 'p1', 'id:l': POKHARA },
    fileAttachments: {
      'id:f': [file('a.pdf', 'document'), file('b.png', 'image'), file('c.txt', 'document')],
    },
    projects: [{ id: 'p1', name: 'Tides' }],
  };
  const { resolvedPrompt, displayValues } = resolveRecipeVariableRuntime({
    template: '{{p}}: {{f}}',
    variables,
    ...input,
  });
  // The prompt names two of the three files and counts one more. The card names only the first, so
  // it counts two.
  expect(resolvedPrompt).toBe('Tides: a.pdf, b.png +1 more (see attached images)');
  // The list must have exactly these three entries, so `a`, which has no value, is left out.
  expect(listFilledVariables(variables, input, displayValues, (count) => `+${count}`)).toMatchObject([
    { value: 'Tides', submissionValue: 'p1' },
    { value: 'Pokhara', submissionValue: POKHARA },
    { value: 'file:a.pdf', type: 'file', fileName: 'a.pdf +2' },
  ]);
});

// Nothing was entered, so the shown text comes from the display values and the submitted one from
// the variable's default.
test('an unchanged default is sent to the service as the preview shows it', () => {
  const variables = [
    variable('p', { type: 'project', defaultValue: 'p1' }),
    variable('l', { type: 'location', defaultValue: POKHARA }),
  ];
  expect(
    listFilledVariables(
      variables,
      { values: {}, projects: [{ id: 'p1', name: 'Tides' }] },
      { 'id:p': 'Tides', 'id:l': 'Pokhara' },
      String,
    ),
  ).toMatchObject([
    { value: 'Tides', submissionValue: 'p1' },
    { value: 'Pokhara', submissionValue: POKHARA },
  ]);
});

// Each row has a type, its settings, the entry and the value that remains. An invalid entry gives
// way to the default, but a default that isn't among the options is dropped too. A select without
// options accepts only its default. An unknown type such as "meeting" accepts any text.
test.each<[string, Partial<RecipeVariable>, string, string]>([
  ['select', { options: ['brief', 'long'] }, 'short', ''],
  ['select', { options: ['brief', 'long'] }, 'brief', 'brief'],
  ['select', { options: ['brief', 'long'], defaultValue: 'long' }, 'short', 'long'],
  ['select', { options: ['brief', 'long'], defaultValue: 'short' }, '', ''],
  ['select', { defaultValue: 'short' }, 'brief', 'short'],
  ['multiselect', { options: ['brief', 'Yes, always'] }, 'short,Yes, always', 'Yes, always'],
  ['multiselect', { options: ['brief'] }, 'short', ''],
  ['multiselect', { options: ['Food', 'Walks'], defaultValue: 'Food, Walks' }, '', 'Food, Walks'],
  ['project', {}, 'known', 'known'],
  ['project', {}, 'deleted', ''],
  ['date', {}, '2031-03-04', '2031-03-04'],
  ['date', {}, 'tide 5', ''],
  ['date', { defaultValue: 'next Monday' }, '', 'next Monday'],
  ['time', {}, 'short', ''],
  ['toggle', {}, 'short', ''],
  ['toggle', {}, 'false', 'false'],
  ['toggle', { defaultValue: 'Yes' }, '', 'Yes'],
  ['slider', { max: 5 }, '80', ''],
  ['image', {}, 'short', ''],
  ['text', {}, 'short', 'short'],
  ['meeting', {}, 'short', 'short'],
])('a %s with %j makes of "%s" "%s"', (type, settings, entered, worth) => {
  const required = variable('v', { type, required: true, ...settings });
  // The context has an empty name, so the prompt shows its id, "known", and can be compared with
  // the same expected value.
  const input = { values: { 'id:v': entered }, projects: [{ id: 'known', name: '' }] };
  expect(effectiveValueOf(required, entered, input.projects)).toBe(worth);
  // The variable is required, so it must be reported as unfilled exactly when no valid value
  // remains.
  expect(getFirstUnfilledKey([required], input)).toBe(worth ? undefined : 'id:v');
  const { resolvedPrompt, displayValues } = resolveRecipeVariableRuntime({
    template: '{{v}}',
    variables: [required],
    ...input,
  });
  expect(resolvedPrompt).toBe(worth || '{{v}}');
  expect(listFilledVariables([required], input, displayValues, String)).toHaveLength(worth ? 1 : 0);
});

test('a chosen context is sent even if the list of contexts hasn’t loaded yet', () => {
  const variables = [variable('p', { type: 'project', required: true })];
  // `projects` is left undefined, which means that the contexts are still loading. An empty list
  // would make "p1" invalid.
  const input = { values: { 'id:p': 'p1' } };
  expect(getFirstUnfilledKey(variables, input)).toBeUndefined();
  expect(listFilledVariables(variables, input, {}, String)).toMatchObject([{ submissionValue: 'p1' }]);
});

// Each default holds ten placeholders of the next variable, so the text grows tenfold per step: 6,
// 60, 600 and so on up to 600,000 characters after `v4`. Filling `v5` would give 6,000,000, which
// is over the limit, so its placeholders stay.
test('values that contain each other’s placeholders can’t make the prompt grow without limit', () => {
  const variables = Array.from({ length: 10 }, (_, index) =>
    variable(`v${index}`, { defaultValue: `{{v${index + 1}}}`.repeat(10) }),
  );
  const { resolvedPrompt } = resolveRecipeVariableRuntime({ template: '{{v0}}', variables, values: {} });
  // The text may only consist of whole placeholders: a replacement that is too long is skipped,
  // not cut off.
  expect(resolvedPrompt).toMatch(/^(\{\{v\d\}\})+$/);
  expect(resolvedPrompt.length).toBeLessThan(1_000_001);
});

test('only a chosen place fills a required location', () => {
  // With an empty id, the key is made of the name and the position. The location comes second,
  // hence "name:l:1".
  const variables = [a, variable('l', { id: '', type: 'location', required: true })];
  const typed = serializeRecipeLocationValue(
    buildManualRecipeLocation({ label: ' P ', query: 'P', timezone: 'UTC' }),
  );
  const unfilled = (text: string) => getFirstUnfilledKey(variables, { values: { 'name:l:1': text } });
  expect(typed).toBe('{"version":1,"label":"P","source":"manual","query":"P","timezone":"UTC"}');
  // The first "1" in the JSON is the version, so the replacement makes a place of version 2, which
  // is rejected like plain text.
  expect([typed, 'P', typed.replace('1', '2')].map(unfilled)).toEqual([undefined, 'name:l:1', 'name:l:1']);
});

test('an option with a comma is ticked and cleared as one', () => {
  const options = ['Yes', 'Yes, always', 'No'];
  // Choices keep the order of the entry, not that of the options, and "gone" is dropped because it
  // is no option.
  expect(readChoices('Yes, always,gone,Yes', options)).toEqual(['Yes, always', 'Yes']);
  expect(readChoices('Food, Walks', ['Food', 'Walks'])).toEqual(['Food', 'Walks']);
  // A newly ticked option goes to the end, even if it stands earlier among the options.
  expect(toggleMultiselect('No', options, 'Yes, always')).toBe('No,Yes, always');
  expect(toggleMultiselect('No,Yes, always', options, 'Yes, always')).toBe('No');
});

test('a slider writes its steps without rounding errors', () => {
  const { read, write } = sliderOf({ min: -1, max: 1, step: 0.1 });
  // The first number is 0.3 with the kind of error that a 32-bit float adds.
  expect([0.30000001192, -0.7, 0].map(write)).toEqual(['0.3', '-0.7', '0']);
  // Empty or unreadable text puts the slider at its minimum, but "0" must not be mistaken for
  // empty.
  expect(['0', '', 'x'].map(read)).toEqual([0, -1, -1]);
});

test('a slider and a date picker work even if their bounds are swapped', () => {
  expect(sliderOf({ min: 200 })).toMatchObject({ min: 100, max: 200 });
  // Swapped dates give no bounds at all, whereas the slider above puts its bounds in order.
  expect(dateBoundsOf({ minDate: '2031-03-04', maxDate: '2031-03-01' })).toEqual({});
  // Months count from 0 in `Date`, so 2 is March. The date is in local time.
  expect(dateBoundsOf({ minDate: '2031-03-04' })).toEqual({ minimumDate: new Date(2031, 2, 4) });
});

test.each([
  ['name of the product', 'Name of the Product'],
  ['the end', 'The End'],
  [' iPhone model', 'iPhone model'],
])('the label %s reads %s', (label, title) => expect(toTitleCase(label)).toBe(title));

test('a number keeps its commas and the digits of its script', () => {
  expect(['1,5 kg', '१२', '-2.5'].map(toNumberText)).toEqual(['1,5', '१२', '-2.5']);
  // A comma before three digits separates thousands in "1,000", but is a decimal comma in "0,125"
  // because of the leading zero. Groups of two digits are read as well.
  expect(['0,125', '1,5', '१०', '-2.5', '1,000', '১,০০,০০০'].map(readNumber)).toEqual([
    0.125, 1.5, 10, -2.5, 1000, 100_000,
  ]);
});
