import { asText } from '@/services/parse';
import type { HarnessFrame } from './turnTypes';

/** What the frames of a harness turn add up to. */
export type HarnessTurn = {
  runId: string | null;
  text: string;
  reasoning: string;
  /** Out of time is a run that ended by itself: nothing more comes of it, though its stream may still be open. */
  status: 'running' | 'outOfTime' | 'completed' | 'failed';
};

export const startTurn = (runId: string | null = null): HarnessTurn => ({
  runId,
  text: '',
  reasoning: '',
  status: 'running',
});

export function reduceTurn(turn: HarnessTurn, frame: HarnessFrame): HarnessTurn {
  switch (frame.type) {
    case 'run':
      return { ...turn, runId: asText(frame.runId) ?? turn.runId };
    case 'text_delta': {
      // Comes with every word. A spread would take longer than all the rest of the way.
      const { runId, text, reasoning, status } = turn;
      return { runId, text: text + contentOf(frame), reasoning, status };
    }
    case 'reasoning_delta':
      return { ...turn, reasoning: turn.reasoning + contentOf(frame) };
    case 'done':
      return { ...turn, text: contentOf(frame) || turn.text, status: 'completed' };
    case 'error':
      return { ...turn, status: 'failed' };
    case 'timeout':
      return { ...turn, status: 'outOfTime' };
    default:
      return turn;
  }
}

/** Blank pieces count: they are part of the text. */
export const contentOf = ({ content }: HarnessFrame) => (typeof content === 'string' ? content : '');
