/*
 * Holds the Urdu labels for a turn's thinking and working states, with a step counter that uses
 * the plural helper.
 */
import type { getTurnToolsCopy } from '@/chat/activity/turnTools.copy';
import type { Translation } from '@/i18n/copy';
import { pluralIn } from '@/i18n/plural';

/**
 * Creates the Urdu plural chooser once for the module.
 */
const plural = pluralIn('ur');

export default {
  thinking: 'سوچ رہا ہے',
  working: 'کام جاری ہے',
  // The number is already inside both candidates, so plural only has to choose between them.
  count: (count) => plural(count, { one: `${count} مرحلہ`, other: `${count} مراحل` }),
  thought: 'سوچا',
  showThinking: 'سوچ دکھائیں',
  showAllThinking: 'پوری سوچ دکھائیں',
  showLess: 'کم دکھائیں',
} satisfies Translation<typeof getTurnToolsCopy>;
