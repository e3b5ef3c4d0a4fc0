import type { HarnessQuestion } from '@/turns/data/turnTypes';
import { applicableQuestions, resolveInteractionDraft } from '../questionnaireAnswers';
import type { QuestionnaireDraft } from './questionnaireDraft';

const MIN_QUESTIONS_FOR_STEPS = 4;
const SETTINGS_PER_STEP = 3;

export function cardMode([first]: HarnessQuestion[]): 'questionnaire' | 'quiz' | 'next_steps' {
  const mode = first?.presentation?.mode;
  return mode === 'quiz' || mode === 'next_steps' ? mode : 'questionnaire';
}

/** Returns which questions of a card apply, which are shown, and at which step the user is. */
export function getCardLayout(
  questions: HarnessQuestion[],
  draft: QuestionnaireDraft,
  showAdvanced: boolean,
) {
  const mode = cardMode(questions);
  const applicable = mode === 'quiz' ? questions : applicableQuestions(questions, draft.answers);
  const visible = applicable.filter(({ advanced }) => showAdvanced || !advanced);
  const steps = groupIntoSteps(visible);
  const stepIndex = Math.max(
    0,
    steps.findIndex((step) => step.some(({ id }) => id === draft.stepId)),
  );
  const stepped = mode === 'questionnaire' && questions.length >= MIN_QUESTIONS_FOR_STEPS;
  const onReview = stepped && (Boolean(draft.reviewing) || steps.length === 0);

  return {
    mode,
    applicable,
    visible,
    steps,
    stepIndex,
    step: steps[stepIndex] ?? [],
    /** Whether the questions are shown step by step, with a review at the end. */
    stepped,
    onReview,
    isLastStep: stepIndex >= steps.length - 1,
    /** Whether the primary button sends the answers. */
    atSubmitPoint: onReview || !stepped,
    /** The answers as they would be sent, without the note. */
    answersView: resolveInteractionDraft(applicable, { ...draft, notes: '' }),
  };
}

/** Each step has one question, or up to three settings for a generated image. */
function groupIntoSteps(questions: HarnessQuestion[]) {
  const steps: HarnessQuestion[][] = [];
  for (const question of questions) {
    const last = steps.at(-1);
    if (question.setting && last?.[0]?.setting && last.length < SETTINGS_PER_STEP) last.push(question);
    else steps.push([question]);
  }
  return steps;
}

export const formatAnswer = (answer: string | string[] = '') => [answer].flat().join(', ');
