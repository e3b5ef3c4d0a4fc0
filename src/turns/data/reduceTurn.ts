import { asText } from '@/services/parse';
import type { HarnessFrame } from './turnTypes';

/** The state of a turn, according to all frames that have arrived. */
export type HarnessTurn = {
  runId: string | null;
  text: string;
  reasoning: string;
  /** "outOfTime": the run has timed out. Nothing more will arrive, although the stream may still be open. */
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
      // No spread here: this runs for every word, and a spread would take longer than all other work on the word.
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

/** Returns the text of a frame with its white space, which is part of the reply. */
export const contentOf = ({ content }: HarnessFrame) => (typeof content === 'string' ? content : '');
