/*
 * Provides the Arabic plural and singular labels for suggestions.
 */
import type { FollowUpCopy } from '@/chat/messages/components/rows/followUps.copy';

export default {
  suggestions: 'اقتراحات',
  suggestion: 'اقتراح',
} satisfies FollowUpCopy;
