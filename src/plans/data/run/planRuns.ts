import { ApiError } from '@/services/apiErrors';
import { callApi } from '@/services/callApi';
import { isUuid } from '@/services/isUuid';
import { makeKept } from '@/services/makeKept';
import { makeOnce, makeSure } from '@/services/makeOnce';
import { asNumber, asOneOf, asRecord, asText } from '@/services/parse';
import { apiPath } from '@/services/requests';
import { pollUntil } from '@/services/timing';
import { coercePlanStepClarifyPayload, type PlanInterviewAnswer } from '@/turns/data/marks/planQuestions';
import type { PlanPlace } from '../planCalls';
import { ifList, textOf } from '../planDocument';
import { parseSteeringColumn, type SteeringNote } from './steeringNotes';
import {
  type PlanStepOutput,
  readError,
  readOutcome,
  readStepEvent,
  STEP_STATUSES,
  withoutAbsent,
} from './stepOutputs';

/** The service's record of a run, which outlives every connection. */
export type PlanRun = ReturnType<typeof readPlanRun>;

function readPlanRun(answer: unknown) {
  const run = asRecord(answer);
  const steps = Object.entries(asRecord(run.steps)).map(
    ([key, step]) => [key, readRunStep(key, asRecord(step))] as const,
  );
  return {
    id: textOf(run.id),
    status: textOf(run.status),
    steps: Object.fromEntries(steps),
    steering: parseSteeringColumn(run.steering),
    errorMessage: asText(run.errorMessage),
  };
}

/** Only what the record tells, so that it can be laid over what the stream told. */
function readRunStep(key: string, step: Record<string, unknown>): PlanStepOutput {
  const told = withoutAbsent({
    ...readOutcome(key, step),
    output: typeof step.output === 'string' ? step.output : null,
    error: readError(step.error),
    events: ifList(step.events, readStepEvent),
    degraded: step.degraded === true || null,
    clarification: coercePlanStepClarifyPayload(step.clarification),
    startedAt: asNumber(step.startedAt) ?? asText(step.startedAt),
  });
  const filled = Object.entries(told).filter(([, value]) => !Array.isArray(value) || value.length > 0);
  return { ...Object.fromEntries(filled), status: asOneOf(STEP_STATUSES, step.status) ?? 'pending' };
}

/** It works, or waits for the user. */
export const isRunActive = ({ status }: PlanRun) => status === 'running' || status === 'awaiting_input';

export const hasRunFailed = ({ status }: PlanRun) => ['failed', 'timeout', 'aborted'].includes(status);

/** A run also awaits input when a step has a question; it then goes on by itself in the end. */
export const isStepByStepPauseState = ({ status, steps }: PlanRun) =>
  status === 'awaiting_input' && !Object.values(steps).some((step) => step.status === 'needs_input');

export const isRunAtRest = (run: PlanRun) =>
  run.status === 'completed' || hasRunFailed(run) || isStepByStepPauseState(run);

export async function fetchActivePlanRun({ chatId, messageId }: PlanPlace, signal?: AbortSignal) {
  if (!chatId || !messageId || !isUuid(chatId)) return null;
  const query = { chatId, messageId: isUuid(messageId) ? messageId : null };
  const run = await callApi(apiPath`chat/plan/runs/active`, {
    query,
    signal,
    deadlineMs: 15_000,
    parse: readPlanRun,
  });
  return run.id ? run : null;
}

/** Asking again can't help. */
export const isFinalRefusal = (error: unknown): error is ApiError =>
  error instanceof ApiError && error.httpStatus >= 400 && error.httpStatus < 500 && error.httpStatus !== 429;

export const fetchPlanRun = (runId: string, signal?: AbortSignal) =>
  // Without a deadline, one request that is never answered would end the following.
  callApi(apiPath`chat/plan/runs/${runId}`, { signal, deadlineMs: 15_000, parse: readPlanRun });

/** Tells of each reading, until the run has ended or paused, or 500 are made. Fails only by a final refusal or `signal`. */
export async function pollPlanRunUntilComplete(
  runId: string,
  onUpdate: (run: PlanRun) => void,
  signal: AbortSignal,
) {
  let attempt = 0;
  async function read() {
    attempt++;
    const run = await fetchPlanRun(runId, signal).catch((error) => {
      if (signal.aborted || isFinalRefusal(error)) throw error;
      console.warn(`[PlanRunStatus] Poll attempt ${attempt} failed:`, error);
    });
    if (run && !signal.aborted) onUpdate(run);
    return run ? isRunAtRest(run) : false;
  }
  await pollUntil(read, { isDone: Boolean, intervalMs: 2000, maxReadings: 500, signal });
}

/** Gives the note as the run has it. `before`: those that it had. */
export const submitPlanSteeringNote = (runId: string, text: string, before: SteeringNote[]) =>
  makeKept(
    `plan note ${runId} ${text}`,
    async () => {
      const { note } = await callApi(apiPath`chat/plan/runs/${runId}/steer`, { body: { text } });
      return parseSteeringColumn([note]);
    },
    async (_, known) => {
      const { steering } = await fetchPlanRun(runId);
      const note = steering.find((one) => one.text === text && !known.includes(one.id));
      return note && [note];
    },
    before.map(({ id }) => id),
  );

export const submitPlanClarifyAnswers = (
  runId: string,
  body: { stepKey: string; answers: PlanInterviewAnswer[]; skip: boolean },
) =>
  makeOnce<unknown>(
    `plan answer ${runId} ${JSON.stringify(body)}`,
    () => callApi(apiPath`chat/plan/runs/${runId}/clarify`, { body }),
    async () => {
      const { steps } = await fetchPlanRun(runId);
      return steps[body.stepKey]?.status === 'needs_input' ? undefined : {};
    },
  );

export const requestPlanRunCancel = (runId: string) =>
  makeSure(() => callApi(apiPath`chat/plan/runs/${runId}/cancel`, { method: 'POST' }));
