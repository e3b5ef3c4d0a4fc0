/*
 * Holds the texts with which the user is asked to allow or skip an action.
 */
import { defineCopy } from '@/i18n/copy';

export const getHarnessCardsCopy = defineCopy('harnessCards', {
  approveTitle: 'Needs your go-ahead',
  approveScopedTitle: (action: string): string => `Let it ${action}?`,
  approve: 'Send it',
  approveScopedAction: 'Allow for this task',
  deny: 'Skip this',
});
