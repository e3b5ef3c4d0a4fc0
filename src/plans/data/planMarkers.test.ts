import { findPlanOutline, stripPlanMarkersForDisplay } from './planMarkers';

test.each([
  ['a payload with brackets', 'a[PLAN_ERROR:{"message":"]}\\"]"}]b', 'ab'],
  ['a marker without its last bracket', 'a[PLAN:{"steps":[]} b', 'a b'],
  ['a marker that is still arriving', 'a [PLAN_STEP_END:{"key":"b"', 'a '],
  [
    'the output of a step',
    '[PLAN_STEP_START:{"key":"b"}]Result[PLAN_STEP_END:{"key":"b"}][PLAN_DONE]',
    'Result',
  ],
  [
    'signs of life',
    'a\n[KEEPALIVE]\nb [KEEPALIVE 12:00]c data: [KEEPALIVE]\n\nd[STATUS:planning]',
    'a\nb c d',
  ],
  ['a sentence in brackets', 'My [PLAN: sleep] for [PLANNED:x] today', null],
])('of %s the reader sees the text', (_, text, shown) => {
  expect(stripPlanMarkersForDisplay(text)).toBe(shown ?? text);
});

test.each([
  ['[PLAN:{"goal":"Sail","steps":[{"title":"Buy a boat"},{"title":""}]}]', 'plan', ['Buy a boat']],
  ['[PLAN_INTERVIEW:{"goal":"Sail","questions":[{"question":"Where to?"}]}]', 'interview', ['Where to?']],
])('%s has an outline', (text, kind, items) => {
  expect(findPlanOutline(`Hello ${text}`)).toEqual({ kind, goal: 'Sail', items });
});

test.each(['[PLAN:{"goal":"Sail"}]', '[PLAN_INTERVIEW:{"goal":"Sail","questions":[]}]', '[PLAN:{"steps":['])(
  '%s has none',
  (text) => {
    expect(findPlanOutline(text)).toBeNull();
  },
);
