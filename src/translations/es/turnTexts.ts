/*
 * Spanish messages for answering a question inside a chat turn: failures, stale questionnaires,
 * answers still being sent and the text that resumes the task. Keys are full English sentences,
 * and several differ only by an added sentence, such as 'Could not answer the turn.' with and
 * without 'Please try again.', so each variant needs its own entry. The 2,000-character limit is
 * written into both key and value; if the limit changes, both must follow.
 */
import type { turnTexts } from '@/chat/turnTexts.copy';
import type { Translation } from '@/i18n/copy';

export default {
  'Complete your other answer before continuing.': 'Completa tu otra respuesta antes de continuar.',
  'Continue the task using my answers.': 'Continúa la tarea con mis respuestas.',
  'Could not answer the turn.': 'No se pudo responder al turno.',
  'Could not answer the turn. Please try again.': 'No se pudo responder al turno. Inténtalo de nuevo.',
  'Could not confirm that the task stopped. Please check its status before retrying.':
    'No se pudo confirmar que la tarea se detuvo. Comprueba su estado antes de reintentarlo.',
  'Could not confirm your answer. Please try again.':
    'No se pudo confirmar tu respuesta. Inténtalo de nuevo.',
  'Please shorten your additional instructions to 2,000 characters.':
    'Acorta tus instrucciones adicionales a 2000 caracteres.',
  Task: 'Tarea',
  'The turn is still finishing. Please try again.': 'El turno aún está terminando. Inténtalo de nuevo.',
  'This questionnaire is no longer current.': 'Este cuestionario ya no está vigente.',
  'This questionnaire is no longer current. Reload the conversation to see its latest state.':
    'Este cuestionario ya no está vigente. Recarga la conversación para ver su estado actual.',
  'Waiting for the question. Please try again.': 'Esperando la pregunta. Inténtalo de nuevo.',
  'Your answer is already being submitted.': 'Tu respuesta ya se está enviando.',
} satisfies Translation<typeof turnTexts>;
