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
 * After a turn, the stored reply opens its questions again. If they are still closed after this time, they were
 * answered elsewhere or stopped.
 */
const RETURN_MS = 3000;

/** Returns what the user has typed into the card, without selected options. */
function readTypedText({ requestId, questions }: Questionnaire) {
  const { answers, other, notes, manual } = readQuestionnaireDraft(requestId) ?? {};
  const own = questions.map(({ id, kind }) =>
    // `manual`: the questions that the user has answered, not the app. `other`: typed in place of an option.
    kind === 'text' && manual?.includes(id) ? answers?.[id] : other?.[id],
  );
  return [...own, notes]
    .flatMap((text) => (typeof text === 'string' && text.trim() ? text.trim() : []))
    .join('\n\n');
}

/**
 * If the questions are answered on another device or stopped, text that the user was typing in their card moves to the
 * composer.
 */
export function startLateAnswers(chat: ChatSession): Stop {
  let isScreenClosed = false;

  function returnTypedText(questionnaire: Questionnaire, visit: Visit) {
    const { requestId } = questionnaire;
    const typedText = readTypedText(questionnaire);
    function check() {
      if (isScreenClosed || visit !== visitOf(chat)) return;
      if (visit.answering.has(requestId)) return void setTimeout(check, RETURN_MS);
      const isOpen = openQuestionnaireOf(chat)?.requestId === requestId;
      if (isOpen || shouldIgnoreQuestionnaire(questionnaire)) return;
      chat.draft.prepend(typedText);
      showAlert(chatText('questions.lateTitle'), chatText('questions.late'), undefined, {
        isUnexpected: true,
      });
    }
    if (typedText) setTimeout(check, RETURN_MS);
  }

  const stop = watchValue(
    [chat.interaction],
    () => openQuestionnaireOf(chat)?.requestId,
    (requestId) => {
      const questionnaire = openQuestionnaireOf(chat);
      const visit = visitOf(chat);
      // `watchValue` calls the returned function when the questions close.
      if (requestId && questionnaire) return () => returnTypedText(questionnaire, visit);
    },
  );
  return () => {
    // The questions disappear with the screen, but they are still open.
    isScreenClosed = true;
    stop();
  };
}
