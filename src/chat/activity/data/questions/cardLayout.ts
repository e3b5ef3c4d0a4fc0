import type { HarnessQuestion } from '@/turns/data/turnTypes';
import { applicableQuestions, resolveInteractionDraft } from '../questionnaireAnswers';
import type { QuestionnaireDraft } from './questionnaireDraft';

const MIN_QUESTIONS_FOR_STEPS = 4;
const SETTINGS_PER_STEP = 3;

/** The first question contains the mode of the whole card. */
export function cardMode([first]: HarnessQuestion[]): 'questionnaire' | 'quiz' | 'next_steps' {
  const mode = first?.presentation?.mode;
  return mode === 'quiz' || mode === 'next_steps' ? mode : 'questionnaire';
}

/** A questionnaire with four or more questions has steps (`stepped`), and then a review. */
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
    stepped,
    onReview,
    isLastStep: stepIndex >= steps.length - 1,
    /** Whether the primary button sends the answers. Always true for a quiz, which has its own button. */
    atSubmitPoint: onReview || !stepped,
    /** The answers as they would be sent, without the user's note. */
    answersView: resolveInteractionDraft(applicable, { ...draft, notes: '' }),
  };
}

/** Puts up to three settings for a generated image into one step. */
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
