/*
 * Bengali texts for the follow-up suggestions; both keys share one wording.
 */
import type { FollowUpCopy } from './followUps.copy';

const texts: FollowUpCopy = {
  suggestions: 'পরামর্শ',
  suggestion: 'পরামর্শ',
};

export default texts;
