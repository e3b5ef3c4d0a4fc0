/*
 * Maps English messages about answering a task's questions to Pidgin, covering failed, expired,
 * duplicate and still-pending answers.
 */
import type { turnTexts } from '@/chat/turnTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * Some messages exist both alone and with a follow-up sentence, such as "Could not answer the
 * turn." with and without "Please try again."; they are separate keys, so reword both. "Continue
 * the task using my answers." speaks as the user, unlike the notices around it. The 2,000 in the
 * length message is only text, so changing it here alters no limit.
 */
export default {
  'Complete your other answer before continuing.': 'Finish your other answer before you continue.',
  'Continue the task using my answers.': 'Use my answers continue the task.',
  'Could not answer the turn.': 'We no fit answer this turn.',
  'Could not answer the turn. Please try again.': 'We no fit answer this turn. Abeg try again.',
  'Could not confirm that the task stopped. Please check its status before retrying.':
    'We no fit confirm say the task don stop. Abeg check the status before you try again.',
  'Could not confirm your answer. Please try again.': 'We no fit confirm your answer. Abeg try again.',
  'Please shorten your additional instructions to 2,000 characters.':
    'Abeg reduce your extra instructions make e no pass 2,000 characters.',
  Task: 'Task',
  'The turn is still finishing. Please try again.': 'This turn never finish. Abeg try again.',
  'This questionnaire is no longer current.': 'These questions don expire.',
  'This questionnaire is no longer current. Reload the conversation to see its latest state.':
    'These questions don expire. Reload the conversation make you see how e be now.',
  'Waiting for the question. Please try again.': 'We dey wait for the question. Abeg try again.',
  'Your answer is already being submitted.': 'We don already dey send your answer.',
} satisfies Translation<typeof turnTexts>;
