import type { HarnessQuestion, QuestionnaireAnswers } from '@/turns/data/turnTypes';
import {
  DELEGATE_ACTION,
  INTERACTION_ACTION_KEY,
  INTERACTION_MANUAL_KEY,
  NOTE_KEY,
} from './questionnaireAnswers';

/** An answer as the chat shows it. `question` is null for the note that was sent with the answers. */
export type GivenAnswer = { question: string | null; answer: string };

/** Leaves out the answers that the user left to the assistant. */
export function describeAnswers(questions: HarnessQuestion[], sent: QuestionnaireAnswers): GivenAnswer[] {
  const isFromUser = (id: string) =>
    sent[INTERACTION_ACTION_KEY] !== DELEGATE_ACTION || [sent[INTERACTION_MANUAL_KEY]].flat().includes(id);
  const userAnswers = questions.map(({ id, question }) => ({
    question,
    answer: isFromUser(id) ? sent[id] : undefined,
  }));
  return [...userAnswers, { question: null, answer: sent[NOTE_KEY] }].flatMap(({ question, answer }) => {
    const text = [answer ?? []].flat().join(', ').trim();
    return text ? { question, answer: text } : [];
  });
}
