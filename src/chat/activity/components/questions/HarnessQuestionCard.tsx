/*
 * Opens a control for a set of questions and shares it, with the chat's files and a submit
 * function, through a context that the frame and the bodies read. The outer component works out
 * which draft the questions belong to and uses its key to remount the inner one, which owns the
 * control. Text in the composer counts as part of the answer, unless it was written for another
 * chat. When the user practises missed questions, the card renders itself again with a smaller
 * quiz.
 */
import { useEffect, useState, useSyncExternalStore } from 'react';
import type { MessageAttachment } from '@/attachments/data/messageAttachment';
import { cardMode } from '@/chat/activity/data/questions/cardLayout';
import { retryQuiz } from '@/chat/activity/data/questions/quiz';
import type { CardAction } from '@/chat/activity/data/questions/submission';
import { questionTexts } from '@/chat/activity/questionTexts.copy';
import {
  type CardSubject,
  cardSubject,
  openQuestionCard,
} from '@/chat/activity/stores/questions/questionCard';
import type { OnAnswer } from '@/chat/activity/stores/questions/submitAnswers';
import { type ChatDraftStore, createChatDraftStore } from '@/chat/composer/stores/chatDraft';
import { useIosUiCopy } from '@/i18n/uiText';
import { useStore } from '@/services/createStore';
import { useAuth } from '@/services/session/AuthProvider';
import type { Questionnaire } from '@/turns/data/turnTypes';
import { CardContext } from './CardContext';
import { QuestionCardFrame } from './QuestionCardFrame';
import { QuestionnaireBody } from './QuestionnaireBody';
import { QuizBody } from './QuizBody';

type Props = {
  questionnaire: Questionnaire;
  onAnswer: OnAnswer;
  chatId: string | null;
  composerStore?: ChatDraftStore;
  assets?: MessageAttachment[];
};

/**
 * One shared instance for all cards without a composer. A store made during render would have a
 * new identity each time and restart the effect that depends on it.
 */
const NO_COMPOSER = createChatDraftStore();

/** Shows the questions of a run: a questionnaire, a choice of next steps, or a quiz. */
export function HarnessQuestionCard(props: Props) {
  const { user } = useAuth();
  if (props.questionnaire.questions.length === 0) return null;
  const subject = cardSubject(props.questionnaire, props.chatId, user?.id);
  return <QuestionCard key={subject.draftKey} subject={subject} {...props} />;
}

function QuestionCard(props: Props & { subject: CardSubject }) {
  const { questionnaire, onAnswer, chatId, composerStore = NO_COMPOSER, assets = [], subject } = props;
  const t = useIosUiCopy(questionTexts);
  // Made once per mount. A change of subject reaches this state only because the parent changes
  // the `key`.
  const [control] = useState(() => openQuestionCard(subject));
  useEffect(() => control.start(composerStore), [control, composerStore]);
  // A half-written message of another chat isn't meant for these questions.
  const noteStore = () => (composerStore.isFromOtherChat() ? NO_COMPOSER : composerStore);
  // The snapshot is a boolean, so typing renders the card again only when the composer turns from
  // empty to filled or back.
  const hasComposerText = useSyncExternalStore(composerStore.subscribe, () => noteStore().hasText());
  const retryIds = useStore(control.state, ({ draft }) => draft.retryIds);

  // Another card lets the user practise the quiz questions that they got wrong.
  if (retryIds.length > 0) {
    // Finishing the practice doesn't call the outer `onAnswer`; it clears `retryIds`, and this
    // card shows its own quiz again. Its control survives because this component stays mounted.
    return (
      <HarnessQuestionCard
        chatId={chatId}
        questionnaire={retryQuiz(questionnaire, retryIds, t('Practice missed questions'))}
        onAnswer={() => control.edit({ retryIds: [] })}
      />
    );
  }
  // `noteStore()` runs at the press, so the check for another chat's message is up to date.
  const submit = (action?: CardAction) => control.submit(onAnswer, noteStore(), action);
  return (
    <CardContext value={{ control, chatId, assets, hasComposerText, submit }}>
      <QuestionCardFrame requestId={questionnaire.requestId} parked={questionnaire.parked}>
        {cardMode(control.questions) === 'quiz' ? <QuizBody /> : <QuestionnaireBody />}
      </QuestionCardFrame>
    </CardContext>
  );
}
