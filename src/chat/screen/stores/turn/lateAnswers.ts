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

/** A turn that ends lets go of its questions, and the stored reply may bring them back. */
const RETURN_MS = 3000;

/** What the user has typed in a card, and nobody else could write again. */
function wordsFor({ requestId, questions }: Questionnaire) {
  const { answers, other, notes, manual } = readQuestionnaireDraft(requestId) ?? {};
  const own = questions.map(({ id, kind }) =>
    kind === 'text' && manual?.includes(id) ? answers?.[id] : other?.[id],
  );
  return [...own, notes]
    .flatMap((text) => (typeof text === 'string' && text.trim() ? text.trim() : []))
    .join('\n\n');
}

/** Questions that are answered or stopped elsewhere close under the user's hands: the words return to the composer. */
export function startLateAnswers(chat: ChatSession): Stop {
  let isScreenGone = false;

  function returnWords(questionnaire: Questionnaire, visit: Visit) {
    const { requestId } = questionnaire;
    const words = wordsFor(questionnaire);
    function check() {
      if (isScreenGone || visit !== visitOf(chat)) return;
      if (visit.answering.has(requestId)) return void setTimeout(check, RETURN_MS);
      const isOpen = openQuestionnaireOf(chat)?.requestId === requestId;
      if (isOpen || shouldIgnoreQuestionnaire(questionnaire)) return;
      chat.draft.prepend(words);
      showAlert(chatText('questions.lateTitle'), chatText('questions.late'), undefined, { isUnasked: true });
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
    // The questions go with it, and are still open.
    isScreenGone = true;
    stop();
  };
}
