/*
 * German heading and singular noun for follow-up suggestions.
 */
import type { FollowUpCopy } from '@/chat/messages/components/rows/followUps.copy';

export default {
  suggestions: 'Vorschläge',
  suggestion: 'Vorschlag',
} satisfies FollowUpCopy;
