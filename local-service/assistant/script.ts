import { randomUUID } from 'node:crypto';
import type { Fields } from '../core/read';
import type { Ending, Frame, Run, Turn } from './run';

export type Scene = {
  /** Whichever stands first in a message picks the scene. The first one is listed under "help". */
  words: string[];
  /** What the user gets to see, for the list. */
  shows: string;
  script: Script | ((turn: Turn) => Script);
  /** Of a chat that begins with this scene. */
  title?: string;
  /** What the user may say next. One that ends in "…" is for the user to finish. */
  next?: string[];
  /** Only for ordinary turns, or only for those that work with the user's apps. */
  only?: 'chat' | 'agent';
};

/** What the assistant does, one step after the other. */
export type Script = Step[];
export type Step = (run: Run) => void | Promise<void>;

export async function perform(run: Run, script: Script) {
  for (const step of script) {
    run.throwIfCancelled();
    await takeInFollowUps(run);
    await step(run);
  }
}

/** Messages that the user sends meanwhile are read between two steps. */
async function takeInFollowUps(run: Run) {
  for (let followUp = run.nextFollowUp(); followUp; followUp = run.nextFollowUp()) {
    run.keepFollowUp(followUp.id, followUp.content);
    run.send({ type: 'steer', id: followUp.id });
    await say(`Got it: “${followUp.content}”. I’ll work that in.`)(run);
  }
}

/** A step that ends the turn before its script does. */
export class EarlyEnding extends Error {
  constructor(readonly ending: Ending) {
    super('The turn ends here');
  }
}

/** Any event, for what the other words don't cover. */
export const send =
  (frame: Frame): Step =>
  (run) =>
    run.send(frame);

/** Lets scripts be indented and wrapped like code: paragraphs get one line each; lists, tables and code keep theirs. */
export function unwrap(text: string) {
  const lines = text.replace(/^\s*\n|\s+$/g, '').split('\n');
  const margins = lines.filter((line) => line.trim()).map((line) => line.search(/\S/));
  return lines
    .map((line) => line.slice(Math.min(...margins)))
    .join('\n')
    .split(/(^```[\s\S]*?^```)/m)
    .map((part, index) => (index % 2 === 1 ? part : part.replace(WRAPPED, ' ')))
    .join('');
}

const WRAPPED = /(?<=\S)\n(?![ \t]*(?:[-*+] |\d+\. |[#|>]|```|\n|$))[ \t]*/g;

async function sendInWords(run: Run, type: string, text: string, wordsPerSecond: number) {
  // As models do it, with the space before the word.
  const words = text.match(/\s*\S+|\s+$/g) ?? [];
  const begun = Date.now();
  for (const [index, content] of words.entries()) {
    run.send({ type, content });
    // By the clock, so that late timers don't add up.
    const early = begun + (run.pace * 1000 * (index + 1)) / wordsPerSecond - Date.now();
    if (early > 0) await run.wait(early);
  }
}

/** One or more paragraphs of the reply, as they stand. */
export const sayExactly =
  (text: string, wordsPerSecond = 35): Step =>
  (run) =>
    sendInWords(run, 'text_delta', (run.text.trim() ? '\n\n' : '') + text, wordsPerSecond);

export const say = (text: string, wordsPerSecond?: number) => sayExactly(unwrap(text), wordsPerSecond);

export const think =
  (text: string): Step =>
  (run) =>
    sendInWords(run, 'reasoning_delta', `${unwrap(text)}\n\n`, 60);

/** Machine-readable data in the midst of the reply. */
export const mark = (name: string, payload: object) =>
  send({ type: 'text_delta', content: `[${name}:${JSON.stringify(payload)}]` });

export const pause =
  (ms: number): Step =>
  async (run) => {
    if (run.pace > 0) await run.wait(ms * run.pace);
  };

export const status = (message: string) => send({ type: 'agent_status', message });

/** The model that takes the next step. */
export const route = (step: number, model: string, role: string, reason: string) =>
  send({ type: 'route', step, model, role, reason });

export const together =
  (...steps: Step[]): Step =>
  async (run) => {
    await Promise.all(steps.map((step) => step(run)));
  };

/** The name under which a tool that lingers waits. */
export const GO_ON = 'go on';

type ToolOptions = {
  takes?: number;
  fails?: boolean;
  /** What it brings, just before it is done. */
  brings?: Script;
  /** What an agent turn tells besides: `description`, `toolkit_slug`, `display_name`. */
  about?: Fields;
  /** What an agent turn tells at the end: `output`, `error`, `output_summary`. */
  result?: Fields;
};

export const tool =
  (
    tool_name: string,
    tool_input: Fields,
    { takes = 1200, fails = false, brings = [], about, result }: ToolOptions = {},
  ): Step =>
  async (run) => {
    const call = { tool_name, execution_id: randomUUID(), tool_input };
    run.send({ type: 'tool_start', ...call, ...about });
    if (run.lingersAt.delete(tool_name)) await run.answerTo(GO_ON);
    await pause(takes)(run);
    await perform(run, brings);
    run.send({ type: 'tool_end', ...call, success: !fails, ...result });
  };

/** The turn fails with a message for the user. */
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

/** The turn ends in good order, though not with all that was to be said. */
export const breakOff: Step = () => {
  throw new EarlyEnding({ status: 'completed', frame: { type: 'done', reason: 'budget_exhausted' } });
};

/** Everybody who listens loses the connection, politely or not. The turn goes on. */
export const cutConnection =
  (isPolite = false): Step =>
  async (run) => {
    // At any pace: what was said before is to arrive.
    await run.wait(50);
    run.cutConnections(isPolite);
  };
