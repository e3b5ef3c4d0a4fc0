/*
 * Labels follow-up suggestions in Simplified Chinese, where singular and plural read alike.
 */
import type { FollowUpCopy } from '@/chat/messages/components/rows/followUps.copy';

export default {
  suggestions: '建议',
  suggestion: '建议',
} satisfies FollowUpCopy;
