/*
 * Bengali labels for follow-up suggestions; singular and plural share one word.
 */
import type { getFollowUpCopy } from '@/chat/messages/components/rows/followUps.copy';
import type { Translation } from '@/i18n/copy';

export default {
  suggestions: 'পরামর্শ',
  suggestion: 'পরামর্শ',
} satisfies Translation<typeof getFollowUpCopy>;
