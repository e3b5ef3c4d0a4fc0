/*
 * Nepali texts for the follow-up suggestions, with a separate plural form.
 */
import type { FollowUpCopy } from './followUps.copy';

const texts: FollowUpCopy = {
  suggestions: 'सुझावहरू',
  suggestion: 'सुझाव',
};

export default texts;
