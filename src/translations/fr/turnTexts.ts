/*
 * French versions of the messages shown while a question from the assistant is being answered,
 * keyed by the full English sentence.
 */
import type { turnTexts } from '@/chat/turnTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * "Poursuis la tâche avec mes réponses." uses the familiar form on purpose of its speaker: it is
 * the user addressing the assistant, while the other sentences address the user as "vous". "Could
 * not answer the turn." exists with and without the request to try again, and these are two
 * separate keys. The 2,000 character limit is written into both key and value, so a new limit
 * means changing both.
 */
export default {
  'Complete your other answer before continuing.': 'Terminez votre autre réponse avant de continuer.',
  'Continue the task using my answers.': 'Poursuis la tâche avec mes réponses.',
  'Could not answer the turn.': 'Impossible de répondre à ce tour.',
  'Could not answer the turn. Please try again.': 'Impossible de répondre à ce tour. Veuillez réessayer.',
  'Could not confirm that the task stopped. Please check its status before retrying.':
    'Impossible de confirmer l’arrêt de la tâche. Vérifiez son état avant de réessayer.',
  'Could not confirm your answer. Please try again.':
    'Impossible de confirmer votre réponse. Veuillez réessayer.',
  'Please shorten your additional instructions to 2,000 characters.':
    'Limitez vos instructions supplémentaires à 2 000 caractères.',
  Task: 'Tâche',
  'The turn is still finishing. Please try again.':
    'Le tour n’est pas tout à fait terminé. Veuillez réessayer.',
  'This questionnaire is no longer current.': 'Ce questionnaire n’est plus d’actualité.',
  'This questionnaire is no longer current. Reload the conversation to see its latest state.':
    'Ce questionnaire n’est plus d’actualité. Rechargez la conversation pour voir son état actuel.',
  'Waiting for the question. Please try again.': 'En attente de la question. Veuillez réessayer.',
  'Your answer is already being submitted.': 'Votre réponse est déjà en cours d’envoi.',
} satisfies Translation<typeof turnTexts>;
