import { createStore, useStore } from '@/services/createStore';
import { onUserChange } from '@/services/session/userChange';
import type { HarnessQuestion, Questionnaire } from '@/turns/data/turnTypes';
import type { QuestionnaireDraft } from '../data/questions/questionnaireDraft';

/** A run that is joined again repeats its questions. Answered ones must not be shown again. */
const answeredIds = new Set<string>();
/** Those among them that the user has declined ("Not now"). */
const dismissedIds = new Set<string>();
/** The texts of answered questions, to recognize them if their id is missing. */
const answeredFingerprints = new Set<string>();
/** The drafts of unanswered question cards. Each is stored twice, by its two `DraftKeys`. */
const drafts = new Map<string, QuestionnaireDraft>();
const hasAnswered = createStore(false);

const questionnaireFingerprint = (questions: HarnessQuestion[]) =>
  questions.map(({ question }) => question.trim()).join('\n');

export function rememberQuestionnaireAnswered(requestId: string, questions: HarnessQuestion[]) {
  if (requestId) answeredIds.add(requestId);
  answeredFingerprints.add(questionnaireFingerprint(questions));
  drafts.delete(requestId);
  hasAnswered.set(true);
}

export const rememberQuestionnaireDismissed = (requestId: string) => void dismissedIds.add(requestId);
export const wasQuestionnaireDismissed = (requestId: string) => dismissedIds.has(requestId);

/** Whether the user has already answered these questions. */
export const shouldIgnoreQuestionnaire = ({ requestId, questions }: Questionnaire) =>
  requestId ? answeredIds.has(requestId) : answeredFingerprints.has(questionnaireFingerprint(questions));

export function clearQuestionnaireMemory() {
  for (const memory of [answeredIds, dismissedIds, answeredFingerprints, drafts]) memory.clear();
  hasAnswered.set(false);
}

onUserChange(clearQuestionnaireMemory);

export const useHasAnsweredQuestions = () => useStore(hasAnswered);

export const readQuestionnaireDraft = (key: string) => drafts.get(key);
export const writeQuestionnaireDraft = (key: string, draft: QuestionnaireDraft) =>
  void drafts.set(key, draft);
export const deleteQuestionnaireDraft = (key: string) => void drafts.delete(key);
