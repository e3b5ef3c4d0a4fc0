/*
 * Checks when an alert's buttons go below each other, by passing button lists and measured widths
 * straight to `stacksButtons`. Only a pair of buttons depends on the widths; for other counts, the
 * result is settled before they are read.
 */
import { type AlertMeasures, stacksButtons } from './alertButtons';

const delete_ = { text: 'Delete', style: 'destructive' } as const;
const cancel = { text: 'Cancel', style: 'cancel' } as const;

// In addition to its label, a cancel button needs 40 points, and any other button 24. The gap takes 10, and 8 are
// spare.
test.each<{ name: string; buttons: object[]; measures: AlertMeasures; stacked: boolean }>([
  { name: 'one never', buttons: [delete_], measures: { labels: [900], area: 300 }, stacked: false },
  {
    name: 'two that just fit',
    buttons: [cancel, delete_],
    measures: { labels: [100, 118], area: 300 },
    stacked: false,
  },
  {
    name: 'two a point too wide',
    buttons: [cancel, delete_],
    measures: { labels: [100, 119], area: 300 },
    stacked: true,
  },
  {
    name: 'without a cancel button',
    buttons: [delete_, {}],
    measures: { labels: [100, 134], area: 300 },
    stacked: false,
  },
  {
    name: 'not before both are measured',
    buttons: [cancel, delete_],
    measures: { labels: [900], area: 300 },
    stacked: false,
  },
  { name: 'three always', buttons: [cancel, delete_, {}], measures: { labels: [] }, stacked: true },
])('alert buttons stacked: $name', ({ buttons, measures, stacked }) => {
  // A total equal to the area still fits: 18 + (100 + 40) + (118 + 24) is 300, while a label of
  // 119 makes it 301.
  expect(stacksButtons(buttons, measures)).toBe(stacked);
});
