/*
 * Russian text for answering a questionnaire during a chat turn, keyed by the English wording. The
 * messages separate an answer that failed, one that could not be confirmed, one already being sent
 * and a questionnaire that is out of date, so the user can tell whether to retry, wait or reload.
 */
import type { turnTexts } from '@/chat/turnTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * 'Продолжи задачу…' speaks in the user's voice and uses the informal imperative, unlike the
 * formal messages that address the user. The 2,000 limit is plain text, so changing it means
 * editing key and translation together.
 */
export default {
  'Complete your other answer before continuing.': 'Допишите свой вариант ответа, чтобы продолжить.',
  'Continue the task using my answers.': 'Продолжи задачу с учётом моих ответов.',
  'Could not answer the turn.': 'Не удалось отправить ответ.',
  'Could not answer the turn. Please try again.': 'Не удалось отправить ответ. Повторите попытку.',
  'Could not confirm that the task stopped. Please check its status before retrying.':
    'Не удалось подтвердить остановку задачи. Проверьте её статус, прежде чем повторять.',
  'Could not confirm your answer. Please try again.': 'Не удалось подтвердить ваш ответ. Повторите попытку.',
  'Please shorten your additional instructions to 2,000 characters.':
    'Сократите дополнительные инструкции до 2000 символов.',
  Task: 'Задача',
  'The turn is still finishing. Please try again.': 'Ответ ещё завершается. Повторите попытку.',
  'This questionnaire is no longer current.': 'Этот опрос уже неактуален.',
  'This questionnaire is no longer current. Reload the conversation to see its latest state.':
    'Этот опрос уже неактуален. Обновите разговор, чтобы увидеть его текущее состояние.',
  'Waiting for the question. Please try again.': 'Ожидаем вопрос. Повторите попытку.',
  'Your answer is already being submitted.': 'Ваш ответ уже отправляется.',
} satisfies Translation<typeof turnTexts>;
