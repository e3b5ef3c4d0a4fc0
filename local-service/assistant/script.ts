// The steps of the simulated assistant's scripted replies ("scenes").

import { randomUUID } from 'node:crypto';
import type { Fields } from '../core/read';
import type { Ending, Frame, Run, Turn } from './run';

export type Scene = {
  /** A message with one of these words starts the scene. If it has words of several scenes, the first one decides. */
  triggerWords: string[];
  /** What "help" and the page `/local` say about the scene. */
  description: string;
  script: Script | ((turn: Turn) => Script);
  /** The title for a chat that begins with this scene. */
  title?: string;
  /** Suggested follow-up messages. The user completes one that ends in "…". */
  suggestions?: string[];
  /** "agent" is for turns that work with the user's connected apps, and "chat" for all others. */
  onlyIn?: 'chat' | 'agent';
};

export type Script = Step[];
export type Step = (run: Run) => void | Promise<void>;

export async function perform(run: Run, script: Script) {
  for (const step of script) {
    run.throwIfCancelled();
    await respondToFollowUps(run);
    await step(run);
  }
}

/** Responds to the messages that the user has sent since the previous step. */
async function respondToFollowUps(run: Run) {
  for (let followUp = run.nextFollowUp(); followUp; followUp = run.nextFollowUp()) {
    run.storeFollowUp(followUp.id, followUp.content);
    run.send({ type: 'steer', id: followUp.id });
    await say(`Got it: “${followUp.content}”. I’ll work that in.`)(run);
  }
}

/** Thrown by a step to end the turn before the rest of its script. */
export class EarlyEnding extends Error {
  constructor(readonly ending: Ending) {
    super('The turn ends here');
  }
}

export const send =
  (frame: Frame): Step =>
  (run) =>
    run.send(frame);

/**
 * Removes the indentation and line breaks that a text has only because it is written in code. Lists, tables and code
 * blocks keep their lines.
 */
export function unwrap(text: string) {
  const lines = text.replace(/^\s*\n|\s+$/g, '').split('\n');
  const margins = lines.filter((line) => line.trim()).map((line) => line.search(/\S/));
  // Every second part is a code block, which keeps its line breaks.
  return lines
    .map((line) => line.slice(Math.min(...margins)))
    .join('\n')
    .split(/(^```[\s\S]*?^```)/m)
    .map((part, index) => (index % 2 === 1 ? part : part.replace(WRAPPED, ' ')))
    .join('');
}

/** A line break within a paragraph, not before a list item, heading, table, quote or code block. */
const WRAPPED = /(?<=\S)\n(?![ \t]*(?:[-*+] |\d+\. |[#|>]|```|\n|$))[ \t]*/g;

async function sendInWords(run: Run, type: string, text: string, wordsPerSecond: number) {
  // Each word comes with the space before it.
  const words = text.match(/\s*\S+|\s+$/g) ?? [];
  const startedAt = Date.now();
  for (const [index, content] of words.entries()) {
    run.send({ type, content });
    // Measured from the start, so that the delays of late timers don't add up.
    const aheadMs = startedAt + (run.pace * 1000 * (index + 1)) / wordsPerSecond - Date.now();
    if (aheadMs > 0) await run.wait(aheadMs);
  }
}

/** Writes paragraphs of the reply, without changing their line breaks. */
export const sayExactly =
  (text: string, wordsPerSecond = 35): Step =>
  (run) =>
    sendInWords(run, 'text_delta', (run.text.trim() ? '\n\n' : '') + text, wordsPerSecond);

export const say = (text: string, wordsPerSecond?: number) => sayExactly(unwrap(text), wordsPerSecond);

export const think =
  (text: string): Step =>
  (run) =>
    sendInWords(run, 'reasoning_delta', `${unwrap(text)}\n\n`, 60);

/** Adds data for the app to the reply's text, such as `[CITATIONS:[…]]`. */
export const mark = (name: string, payload: object) =>
  send({ type: 'text_delta', content: `[${name}:${JSON.stringify(payload)}]` });

export const pause =
  (ms: number): Step =>
  async (run) => {
    if (run.pace > 0) await run.wait(ms * run.pace);
  };

export const status = (message: string) => send({ type: 'agent_status', message });

export const reportModel = (step: number, model: string, role: string, reason: string) =>
  send({ type: 'route', step, model, role, reason });

export const together =
  (...steps: Step[]): Step =>
  async (run) => {
    await Promise.all(steps.map((step) => step(run)));
  };

/** The name of the answer for which a tool call in `lingersAt` waits. A test gives it with `POST /local/go-on`. */
export const FINISH_TOOL = 'go on';

type ToolOptions = {
  durationMs?: number;
  fails?: boolean;
  /** Performed just before the tool finishes. */
  produces?: Script;
  /**
   * Further fields of the first event, such as `display_name`. Only agent turns use `description` and `toolkit_slug`.
   */
  startFields?: Fields;
  /** In an agent turn, further fields of the last event: `output`, `error`, `output_summary`. */
  endFields?: Fields;
};

export const tool =
  (
    tool_name: string,
    tool_input: Fields,
    { durationMs = 1200, fails = false, produces = [], startFields, endFields }: ToolOptions = {},
  ): Step =>
  async (run) => {
    const call = { tool_name, execution_id: randomUUID(), tool_input };
    run.send({ type: 'tool_start', ...call, ...startFields });
    // Only the first call of such a tool waits.
    if (run.lingersAt.delete(tool_name)) await run.waitForAnswer(FINISH_TOOL);
    await pause(durationMs)(run);
    await perform(run, produces);
    run.send({ type: 'tool_end', ...call, success: !fails, ...endFields });
  };

export const fail =
  (message: string): Step =>
  () => {
    throw new EarlyEnding({ status: 'failed', frame: { type: 'error', message } });
  };

export const runOutOfTime =
  (message: string): Step =>
  () => {
    throw new EarlyEnding({ status: 'timeout', frame: { type: 'timeout', reason: 'timeout', message } });
  };

export const endIncomplete =
  (reason: 'budget_exhausted' | 'empty'): Step =>
  () => {
    throw new EarlyEnding({ status: 'completed', frame: { type: 'done', reason } });
  };

/** With `endsCleanly`, the streams end as if the turn were over. */
export const cutConnection =
  (endsCleanly = false): Step =>
  async (run) => {
    // `pause` would do nothing at a pace of 0, but the text before this has to arrive first.
    await run.wait(50);
    run.cutConnections(endsCleanly);
  };
