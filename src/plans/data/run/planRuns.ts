import { ApiError } from '@/services/apiErrors';
import { callApi } from '@/services/callApi';
import { isPermanentFailure } from '@/services/isPermanentFailure';
import { isUuid } from '@/services/isUuid';
import { makeOnce, makeSure } from '@/services/makeOnce';
import { makeOnceAcrossRestarts } from '@/services/makeOnceAcrossRestarts';
import { asNumber, asOneOf, asRecord, asText } from '@/services/parse';
import { apiPath } from '@/services/requests';
import { pollUntil } from '@/services/timing';
import { coercePlanStepClarifyPayload, type PlanInterviewAnswer } from '@/turns/data/marks/planQuestions';
import type { ReplyIds } from '../planCalls';
import { readOptionalList, textOf } from '../planDocument';
import { parseSteeringColumn, type SteeringNote } from './steeringNotes';
import {
  type PlanStepOutput,
  readError,
  readOutcome,
  readStepEvent,
  STEP_STATUSES,
  withoutNullish,
} from './stepOutputs';

/** The service's record of a run, which continues even if the app is closed. */
export type PlanRun = ReturnType<typeof readPlanRun>;

function readPlanRun(response: unknown) {
  const run = asRecord(response);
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

/** Returns only the fields that the record contains, to merge them into the streamed ones. */
function readRunStep(key: string, step: Record<string, unknown>): PlanStepOutput {
  const reported = withoutNullish({
    ...readOutcome(key, step),
    output: typeof step.output === 'string' ? step.output : null,
    error: readError(step.error),
    events: readOptionalList(step.events, readStepEvent),
    // The card shows this as "Partial".
    degraded: step.degraded === true || null,
    clarification: coercePlanStepClarifyPayload(step.clarification),
    startedAt: asNumber(step.startedAt) ?? asText(step.startedAt),
  });
  const nonEmpty = Object.entries(reported).filter(([, value]) => !Array.isArray(value) || value.length > 0);
  const status = asOneOf(STEP_STATUSES, step.status) ?? 'pending';
  // If another device has run a failed step again, this removes its error.
  return { ...(status !== 'failed' && { error: undefined }), ...Object.fromEntries(nonEmpty), status };
}

export const isRunActive = ({ status }: PlanRun) => status === 'running' || status === 'awaiting_input';

export const hasRunFailed = ({ status }: PlanRun) => ['failed', 'timeout', 'aborted'].includes(status);

/**
 * Whether the run has paused between two steps, until the user continues it. A run that waits for an answer has the
 * same status, but continues by itself after a while.
 */
export const isStepByStepPauseState = ({ status, steps }: PlanRun) =>
  status === 'awaiting_input' && !Object.values(steps).some((step) => step.status === 'needs_input');

export const hasEndedOrPaused = (run: PlanRun) =>
  run.status === 'completed' || hasRunFailed(run) || isStepByStepPauseState(run);

/** Returns the active or paused run of a reply, or null. */
export async function fetchActivePlanRun({ chatId, messageId }: ReplyIds, signal?: AbortSignal) {
  // An id that isn't a UUID is only known on this device.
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

/** Whether a retry is pointless. */
export const isFinalRefusal = (error: unknown): error is ApiError =>
  error instanceof ApiError && isPermanentFailure(error);

export const fetchPlanRun = (runId: string, signal?: AbortSignal) =>
  // Without a deadline, one request without a response would stop the polling.
  callApi(apiPath`chat/plan/runs/${runId}`, { signal, deadlineMs: 15_000, parse: readPlanRun });

/**
 * Polls a run until it has ended or paused, and less often once it has taken a quarter of an hour. Rejects only after a
 * final refusal, or if `signal` is aborted.
 */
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
    return run ? hasEndedOrPaused(run) : false;
  }
  await pollUntil(read, {
    isDone: Boolean,
    intervalMs: (readings) => (readings < 500 ? 2000 : 15_000),
    signal,
  });
}

/**
 * Returns the note as the service has stored it. After a lost response, that is the one that isn't among
 * `earlierNotes`.
 */
export const submitPlanSteeringNote = (runId: string, text: string, earlierNotes: SteeringNote[]) =>
  makeOnceAcrossRestarts(
    `plan note ${runId} ${text}`,
    async () => {
      const { note } = await callApi(apiPath`chat/plan/runs/${runId}/steer`, { body: { text } });
      return parseSteeringColumn([note]);
    },
    async (_, earlierIds) => {
      const { steering } = await fetchPlanRun(runId);
      const note = steering.find((stored) => stored.text === text && !earlierIds.includes(stored.id));
      return note && [note];
    },
    earlierNotes.map(({ id }) => id),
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
      // If the step doesn't wait for answers, the service has received them.
      return steps[body.stepKey]?.status === 'needs_input' ? undefined : {};
    },
  );

export const requestPlanRunCancel = (runId: string) =>
  makeSure(() => callApi(apiPath`chat/plan/runs/${runId}/cancel`, { method: 'POST' }));
