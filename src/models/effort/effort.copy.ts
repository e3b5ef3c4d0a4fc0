/*
 * Defines the texts for the effort setting under the key "effort" and exports a getter for them.
 * Labels and hints share the same level keys, so one key finds both texts of a level, while only
 * quality and balanced have a notice.
 */
import { defineCopy } from '@/i18n/copy';

export const getEffortCopy = defineCopy('effort', {
  title: 'Effort',
  subtitle: 'How much work should go into each reply?',
  labels: {
    savings: 'Savings',
    balanced: 'Balanced',
    quality: 'Quality',
    custom: 'Custom',
  },
  hints: {
    savings: 'Light, quick models that use the least',
    balanced: 'Capable models for everyday work',
    quality: 'The strongest models, for the hardest tasks',
    custom: 'The models you choose yourself',
  },
  notice: {
    quality: {
      title: 'Quality effort is on',
      body: 'Replies come from the strongest models. They take longer and use more of your allowance.',
    },
    balanced: {
      title: 'Balanced effort is on',
      body: 'Everyday models answer, and a stronger one steps in when a task needs it.',
    },
    gotIt: 'Got it',
    dismiss: 'Dismiss notice',
  },
  routes: {
    // Builds the text from the number it is given: 3 gives "3 models".
    count: (count: number) => `${count} models`,
  },
});
