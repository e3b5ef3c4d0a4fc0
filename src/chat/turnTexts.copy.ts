import { defineUiTexts } from '@/i18n/uiText';

/** Of answering and stopping a turn. */
export const turnTexts = defineUiTexts('turnTexts', [
  'Complete your other answer before continuing.',
  'Please shorten your answer before continuing.',
  'Continue the task using my answers.',
  'Could not answer the turn. Please try again.',
  'Could not confirm that the task stopped. Please check its status before retrying.',
  'Could not confirm your answer. Please try again.',
  'Please shorten your additional instructions to 2,000 characters.',
  'Task',
  'The turn is still finishing. Please try again.',
  'This questionnaire is no longer current.',
  'This questionnaire is no longer current. Reload the conversation to see its latest state.',
  'Waiting for the question. Please try again.',
  'Your answer is already being submitted.',
]);
