import { asText } from '@/services/parse';
import type { HarnessFrame } from './turnTypes';

/** A turn's state after all frames so far. */
export type HarnessTurn = {
  runId: string | null;
  text: string;
  reasoning: string;
  /** "outOfTime": the run has timed out. Nothing more will arrive, even if the stream is open. */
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
      // No spread, as it would take longer than all other work on a word.
      const { runId, text, reasoning, status } = turn;
      return { runId, text: text + contentOf(frame), reasoning, status };
    }
    case 'reasoning_delta':
      return { ...turn, reasoning: turn.reasoning + contentOf(frame) };
    // Usually contains the whole reply.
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

/** Keeps the white space, which is part of the reply. */
export const contentOf = ({ content }: HarnessFrame) => (typeof content === 'string' ? content : '');
