/*
 * Hindi labels for follow-up suggestions; सुझाव serves as both singular and plural.
 */
import type { getFollowUpCopy } from '@/chat/messages/components/rows/followUps.copy';
import type { Translation } from '@/i18n/copy';

export default {
  suggestions: 'सुझाव',
  suggestion: 'सुझाव',
} satisfies Translation<typeof getFollowUpCopy>;
