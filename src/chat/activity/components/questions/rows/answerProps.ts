import type { HarnessQuestion } from '@/turns/data/turnTypes';

export type AnswerProps = {
  question: HarnessQuestion;
  value?: string | string[];
  disabled: boolean;
  /** `advance`: an option was tapped, after which the card may move on. */
  onPick: (value: string | string[], advance?: boolean) => void;
};
