/*
 * Nigerian Pidgin singular and plural labels for follow-up suggestions.
 */
import type { FollowUpCopy } from '@/chat/messages/components/rows/followUps.copy';

export default {
  suggestions: 'Suggestions',
  suggestion: 'Suggestion',
} satisfies FollowUpCopy;
