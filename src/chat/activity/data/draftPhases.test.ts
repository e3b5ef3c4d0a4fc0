/*
 * Checks how planning phases are found among statuses, and how a status becomes text.
 */
import { getTurnToolsCopy } from '@/chat/activity/turnTools.copy';
import { currentCopy } from '@/i18n/copy';
import { currentDraftPhase, describeStatus } from './draftPhases';

test('returning to an earlier phase doesn’t count', () => {
  // 'planning' and 'plan_drafting' name the same phase, so the later one adds nothing new.
  expect(currentDraftPhase(['planning', 'plan_context', 'plan_drafting', 'Searching'])).toBe('plan_context');
  // Plain objects inherit 'constructor', which must not pass for a phase.
  expect(currentDraftPhase(['PLANNING', 'constructor'])).toBeNull();
});

test.each([
  ['plan_questions', 'Checking if a few quick questions would help'],
  [' planning ', 'Drafting your plan'],
  ['Searching the web', 'Searching the web'],
  [null, ''],
])('the status %j is shown as %j', (status, text) => {
  expect(describeStatus(status, currentCopy(getTurnToolsCopy))).toBe(text);
});
