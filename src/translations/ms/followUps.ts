import type { FollowUpCopy } from '@/chat/messages/components/rows/followUps.copy';

export default {
  suggestions: 'Cadangan',
  suggestion: 'Cadangan',
} satisfies FollowUpCopy;
