import type { HarnessQuestion } from '@/turns/data/turnTypes';

export type AnswerProps = {
  question: HarnessQuestion;
  value?: string | string[];
  disabled: boolean;
  /** `advance`: whether an option was tapped, so that the card may continue with the next question. */
  onPick: (value: string | string[], advance?: boolean) => void;
};
