/*
 * Supplies the Russian singular and plural words for follow-up suggestions, as two fixed strings.
 */
import type { FollowUpCopy } from '@/chat/messages/components/rows/followUps.copy';

export default {
  suggestions: 'Предложения',
  suggestion: 'Предложение',
} satisfies FollowUpCopy;
