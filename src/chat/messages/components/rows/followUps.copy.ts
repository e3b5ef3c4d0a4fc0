import { defineCopy } from '@/i18n/copy';

export const getFollowUpCopy = defineCopy('followUps', {
  suggestions: 'Suggestions',
  // Shown on a suggestion that has no text.
  suggestion: 'Suggestion',
});
