/*
 * Labels follow-up suggestions in Japanese; singular and plural share one word.
 */
import type { FollowUpCopy } from '@/chat/messages/components/rows/followUps.copy';

export default {
  suggestions: '提案',
  suggestion: '提案',
} satisfies FollowUpCopy;
