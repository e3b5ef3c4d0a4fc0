import {
  readQuestionnaireDraft,
  shouldIgnoreQuestionnaire,
} from '@/chat/activity/stores/questionnaireMemory';
import { showAlert } from '@/services/alerts';
import { type Stop, watchValue } from '@/services/watchStores';
import type { Questionnaire } from '@/turns/data/turnTypes';
import { chatText } from '../chatAlerts';
import type { ChatSession } from '../chatSession';
import { type Visit, visitOf } from '../conversation/conversation';
import { openQuestionnaireOf } from './interaction';

/**
 * How long to wait before giving the text back. When a turn ends, its questions close for a moment until the
 * stored reply brings them back.
 */
const RETURN_MS = 3000;

/** Returns what the user has typed into the card, without the options that they have only selected. */
function readTypedText({ requestId, questions }: Questionnaire) {
  const { answers, other, notes, manual } = readQuestionnaireDraft(requestId) ?? {};
  const own = questions.map(({ id, kind }) =>
    kind === 'text' && manual?.includes(id) ? answers?.[id] : other?.[id],
  );
  return [...own, notes]
    .flatMap((text) => (typeof text === 'string' && text.trim() ? text.trim() : []))
    .join('\n\n');
}

/**
 * Rescues text that the user was typing into a questionnaire. If another device answers or stops the
 * questions, the card closes and its text moves to the composer.
 */
export function startLateAnswers(chat: ChatSession): Stop {
  let isScreenGone = false;

  function returnWords(questionnaire: Questionnaire, visit: Visit) {
    const { requestId } = questionnaire;
    const words = readTypedText(questionnaire);
    function check() {
      if (isScreenGone || visit !== visitOf(chat)) return;
      if (visit.answering.has(requestId)) return void setTimeout(check, RETURN_MS);
      const isOpen = openQuestionnaireOf(chat)?.requestId === requestId;
      if (isOpen || shouldIgnoreQuestionnaire(questionnaire)) return;
      chat.draft.prepend(words);
      showAlert(chatText('questions.lateTitle'), chatText('questions.late'), undefined, {
        isUnexpected: true,
      });
    }
    if (words) setTimeout(check, RETURN_MS);
  }

  const stop = watchValue(
    [chat.interaction],
    () => openQuestionnaireOf(chat)?.requestId,
    (requestId) => {
      const questionnaire = openQuestionnaireOf(chat);
      const visit = visitOf(chat);
      if (requestId && questionnaire) return () => returnWords(questionnaire, visit);
    },
  );
  return () => {
    // The questions disappear with the screen, but they are still open.
    isScreenGone = true;
    stop();
  };
}
