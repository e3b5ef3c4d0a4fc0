import { createContext, useContext } from 'react';
import type { MessageAttachment } from '@/attachments/data/messageAttachment';
import { getCardLayout } from '@/chat/activity/data/questions/cardLayout';
import type { CardAction } from '@/chat/activity/data/questions/submission';
import type { QuestionCardControl } from '@/chat/activity/stores/questions/questionCard';
import { useStore } from '@/services/createStore';

type Card = {
  control: QuestionCardControl;
  chatId: string | null;
  /** The files in the chat. */
  assets: MessageAttachment[];
  /** Whether the composer has text. It is sent with the answers. */
  hasComposerText: boolean;
  submit: (action?: CardAction) => void;
};

export const CardContext = createContext<Card | null>(null);

/** Returns the question card around this component, with its state and layout. */
export function useQuestionCard() {
  const card = useContext(CardContext);
  if (!card) throw new Error('This is a part of a HarnessQuestionCard');
  const { questions } = card.control;
  const state = useStore(card.control.state);
  return {
    ...card,
    ...state,
    questions,
    layout: getCardLayout(questions, state.draft, state.showAdvanced),
    isLocked: state.phase !== 'answering',
  };
}
