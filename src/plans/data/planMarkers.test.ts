/*
 * Checks that markers disappear from a reply while the text around them stays, even if a marker is
 * malformed or incomplete.
 */
import { stripPlanMarkersForDisplay } from './planMarkers';

// With null as the third value, the text must come back unchanged.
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
    'keepalive markers',
    'a\n[KEEPALIVE]\nb [KEEPALIVE 12:00]c data: [KEEPALIVE]\n\nd[STATUS:planning]',
    'a\nb c d',
  ],
  ['a sentence in brackets', 'My [PLAN: sleep] for [PLANNED:x] today', null],
])('%s is shown without its markers', (_, text, shown) => {
  expect(stripPlanMarkersForDisplay(text)).toBe(shown ?? text);
});
