import { defineCopy } from '@/i18n/copy';

const english = {
  suggestions: 'Suggestions',
  // Stands on a suggestion that has no text of its own.
  suggestion: 'Suggestion',
};

export type FollowUpCopy = typeof english;
export const getFollowUpCopy = defineCopy('followUps', english);
