import type { HarnessQuestion, QuestionnaireAnswers } from '@/turns/data/turnTypes';
import {
  DELEGATE_ACTION,
  INTERACTION_ACTION_KEY,
  INTERACTION_MANUAL_KEY,
  NOTE_KEY,
} from './questionnaireAnswers';

/** Without a question it is the note that went along. */
export type GivenAnswer = { question: string | null; answer: string };

/** The user's own: what they left to the assistant isn't among them. */
export function describeAnswers(questions: HarnessQuestion[], sent: QuestionnaireAnswers): GivenAnswer[] {
  const isOwn = (id: string) =>
    sent[INTERACTION_ACTION_KEY] !== DELEGATE_ACTION || [sent[INTERACTION_MANUAL_KEY]].flat().includes(id);
  const own = questions.map(({ id, question }) => ({ question, answer: isOwn(id) ? sent[id] : undefined }));
  return [...own, { question: null, answer: sent[NOTE_KEY] }].flatMap(({ question, answer }) => {
    const text = [answer ?? []].flat().join(', ').trim();
    return text ? { question, answer: text } : [];
  });
}
