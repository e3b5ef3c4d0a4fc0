/*
 * Nigerian Pidgin text for choosing how much effort goes into replies. The same level keys join a
 * label to its hint, and two of the levels also have a notice.
 */
import type { Translation } from '@/i18n/copy';
import type { getEffortCopy } from '@/models/effort/effort.copy';

/**
 * A new level needs an entry in both labels and hints. Notices exist only for quality and
 * balanced, so a lookup by level must allow for savings and custom having none.
 */
export default {
  title: 'Effort',
  subtitle: 'How much work make e put for each reply?',
  labels: { savings: 'Savings', balanced: 'Balanced', quality: 'Quality', custom: 'Your own' },
  hints: {
    savings: 'Light, quick models wey no dey use much',
    balanced: 'Models wey fit handle everyday work',
    quality: 'The models wey strong pass, for the work wey hard pass',
    custom: 'The models wey you pick by yourself',
  },
  notice: {
    quality: {
      title: 'Quality effort dey on',
      body: 'Na the models wey strong pass dey reply. Dem dey take more time and use more of your allowance.',
    },
    balanced: {
      title: 'Balanced effort dey on',
      body: 'Everyday models go answer, and one wey strong pass dem go enter when the task need am.',
    },
    gotIt: 'I don hear',
    dismiss: 'Close notice',
  },
  routes: { count: (count) => `${count} models` },
} satisfies Translation<typeof getEffortCopy>;
