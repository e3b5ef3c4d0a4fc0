import { defineCopy } from '@/i18n/copy';

export const getFollowUpCopy = defineCopy('followUps', {
  suggestions: 'Suggestions',
  // Stands on a suggestion that has no text of its own.
  suggestion: 'Suggestion',
});
