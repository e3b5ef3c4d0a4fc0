/*
 * Hindi texts for the follow-up suggestions; both keys share one wording.
 */
import type { FollowUpCopy } from './followUps.copy';

const texts: FollowUpCopy = {
  suggestions: 'सुझाव',
  suggestion: 'सुझाव',
};

export default texts;
