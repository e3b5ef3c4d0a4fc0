/*
 * Brazilian Portuguese singular and plural labels for follow-up suggestions.
 */
import type { FollowUpCopy } from '@/chat/messages/components/rows/followUps.copy';

export default {
  suggestions: 'Sugestões',
  suggestion: 'Sugestão',
} satisfies FollowUpCopy;
