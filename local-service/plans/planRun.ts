// The state of one run of a plan, and the events that it sends to the app. `performPlan` decides what the run does.
// Each step sends PLAN_STEP_START, its text, PLAN_STEP_END with its status, and PLAN_STEP_DONE with its `results`.

import { randomUUID } from 'node:crypto';
import { PassThrough } from 'node:stream';
import { setTimeout as wait } from 'node:timers/promises';
import type { Fields } from '../core/read';
import { marker, type Plan, type PlanMessage } from './storedPlans';

export type StepRecord = Fields & {
  status: string;
  /** When the step ended. */
  ranAt?: number;
  output?: string;
  events?: Fields[];
  clarification?: Fields;
};

export type Answer = { answers: Fields[]; skip: boolean };

export type PlanRunOptions = {
  userId: string;
  plan: Plan;
  message: PlanMessage;
  /** `performPlan` copies what this run doesn't repeat. */
  previousRun?: {
    steps: Record<string, StepRecord>;
    results: Record<string, Fields>;
    attempts: Record<string, number>;
  };
  /** A factor for all pauses: 0 leaves them out. */
  pace: number;
  /** Called before each change, to keep the old state for requests that read outdated data. */
  beforeChange: (runId: string) => void;
  /** Returns a link to a copy of a sample file. */
  mediaLink: (name: string) => Promise<string>;
};

export type PlanRun = ReturnType<typeof createPlanRun>;

/** The key of the summary that follows the plan's own steps. */
export const SYNTHESIS = '__synthesis__';

/** Long, because the user can stop the countdown that the app shows. */
const ANSWER_TIME_MS = 30 * 60_000;

/**
 * Status: `running` ⇄ `awaiting_input`, and finally `completed`, `failed` or `aborted`. A run that pauses before the
 * next step ends as `awaiting_input`.
 */
export function createPlanRun(options: PlanRunOptions) {
  const stream = new PassThrough();
  const cancellation = new AbortController();
  const pendingAnswers = new Map<string, (answer: Answer) => void>();
  const sleep = (ms: number) => wait(ms, undefined, { signal: cancellation.signal, ref: false });
  /** The step to which the app adds the next text. Null makes `switchToStep` announce a step again. */
  let currentStep: string | null = null;

  const write = (text: string) => stream.writable && stream.write(text);
  const send = (name: string, payload: object) => write(marker(name, payload));
  const stepOf = (key: string): StepRecord => run.steps[key] ?? { status: 'pending' };
  const updateStep = (key: string, fields: Partial<StepRecord>) => {
    options.beforeChange(run.id);
    run.steps[key] = { ...stepOf(key), ...fields };
  };
  function switchToStep(key: string) {
    if (currentStep !== key) send('PLAN_STEP_START', { key });
    currentStep = key;
  }

  const run = {
    ...options,
    id: randomUUID() as string,
    status: 'running',
    errorMessage: undefined as string | undefined,
    steps: {} as Record<string, StepRecord>,
    /** The checks of each step, and the results of its parallel tasks ("fan-out"). */
    results: {} as Record<string, Fields>,
    /** How often each step was started, including previous runs. */
    attempts: { ...options.previousRun?.attempts },
    /** The user's notes. Each is for the next step that starts. */
    steering: [] as { id: string; text: string; createdAt: number; consumedByStepKey: string | null }[],
    /** Stays open when the client disconnects. */
    listen: (): AsyncIterable<string> => stream.iterator({ destroyOnReturn: false }),
    isOver: () => stream.writableEnded,
    endStream: () => stream.end(),
    write,
    send,
    setStatus(status: string) {
      options.beforeChange(run.id);
      run.status = status;
    },
    cancel: () => cancellation.abort(),
    isCancelled: () => cancellation.signal.aborted,
    pause: (ms: number) => sleep(ms * options.pace),

    beginStep(key: string) {
      run.attempts[key] = (run.attempts[key] ?? 0) + 1;
      updateStep(key, { status: 'running', startedAt: Date.now() });
      currentStep = null;
      switchToStep(key);
    },
    addStepEvent(key: string, kind: string, message: string, more: Fields = {}) {
      const event = { kind, message, at: Date.now(), ...more };
      updateStep(key, { events: [...(stepOf(key).events ?? []), event] });
      send('PLAN_STEP_EVENT', { key, ...event });
    },
    think(key: string, text: string) {
      switchToStep(key);
      write(`[REASONING_CHUNK_B64:${Buffer.from(text).toString('base64')}]`);
    },
    async say(key: string, text: string) {
      for (const word of text.match(/\s*\S+/g) ?? []) {
        switchToStep(key);
        updateStep(key, { output: (stepOf(key).output ?? '') + word });
        write(word);
        await run.pause(35);
      }
    },
    endStep(key: string, { results, ...outcome }: Partial<StepRecord> & { results?: Fields } = {}) {
      updateStep(key, { status: 'completed', ranAt: Date.now(), ...outcome });
      if (results) run.results[key] = results;
      const { events: _events, clarification: _clarification, ...end } = stepOf(key);
      send('PLAN_STEP_END', { key, ...end });
      send('PLAN_STEP_DONE', { key, ...results });
      currentStep = null;
      run.storeSteps();
    },

    /** Without an answer in time, the question counts as skipped. */
    async ask(key: string, question: Fields): Promise<Answer> {
      const updateQuestion = (status: string, fields: Fields) => {
        const clarification = { key, ...question, ...fields };
        updateStep(key, { status, clarification });
        // `updateStep` has already kept the run's old state.
        run.status = pendingAnswers.size > 0 ? 'awaiting_input' : 'running';
        send('PLAN_STEP_CLARIFY', clarification);
        run.storeSteps();
      };
      const answered = new Promise<Answer>((resolve) => pendingAnswers.set(key, resolve));
      updateQuestion('needs_input', { status: 'pending' });
      const received = await Promise.race([answered, sleep(ANSWER_TIME_MS)]).finally(() =>
        pendingAnswers.delete(key),
      );
      const answer = received ?? { answers: [], skip: true };
      updateQuestion('running', {
        status: answer.skip ? 'skipped' : 'answered',
        answers: answer.answers,
        autoResolved: !received,
      });
      // Until the step is announced again, the app shows that it needs an answer.
      currentStep = null;
      switchToStep(key);
      return answer;
    },
    /** Returns false if the step isn't waiting. */
    answer(key: string, answer: Answer) {
      pendingAnswers.get(key)?.(answer);
      return pendingAnswers.delete(key);
    },

    storeSteps() {
      const ended = Object.entries(run.steps).filter(([, { ranAt }]) => ranAt);
      const waiting = Object.values(run.steps).filter(({ status }) => status === 'needs_input');
      options.message.storeRun([
        ...ended.flatMap(([key, { events = [], clarification: _clarification, ...end }]) => [
          ...events.map((event) => marker('PLAN_STEP_EVENT', { key, ...event })),
          marker('PLAN_STEP_END', { key, ...end }),
          marker('PLAN_STEP_DONE', { key, ...run.results[key] }),
        ]),
        ...waiting.map(({ clarification = {} }) => marker('PLAN_STEP_CLARIFY', clarification)),
        ...(run.errorMessage ? [marker('PLAN_ERROR', { message: run.errorMessage })] : []),
      ]);
    },
  };
  return run;
}
