/*
 * Labels follow-up suggestions; “Saran” serves for both singular and plural.
 */
import type { FollowUpCopy } from '@/chat/messages/components/rows/followUps.copy';

export default {
  suggestions: 'Saran',
  suggestion: 'Saran',
} satisfies FollowUpCopy;
