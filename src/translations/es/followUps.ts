/*
 * Supplies the Spanish plural and singular labels for follow-up suggestions.
 */
import type { FollowUpCopy } from '@/chat/messages/components/rows/followUps.copy';

/**
 * Both forms are stored because choosing between "Sugerencia" and "Sugerencias" is left to the
 * reader of this object.
 */
export default {
  suggestions: 'Sugerencias',
  suggestion: 'Sugerencia',
} satisfies FollowUpCopy;
