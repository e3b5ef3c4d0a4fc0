/*
 * Gives the plural and singular Urdu words for follow-up suggestions.
 */
import type { FollowUpCopy } from '@/chat/messages/components/rows/followUps.copy';

export default {
  suggestions: 'تجاویز',
  suggestion: 'تجویز',
} satisfies FollowUpCopy;
