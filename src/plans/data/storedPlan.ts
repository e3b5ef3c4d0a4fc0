import { asRecord, asText, asTexts, isRecord } from '@/services/parse';
import { readFirstPayload, readMarkerPayload } from '@/turns/data/marks/markerPayload';
import { findMarkerHead } from '@/turns/data/marks/markerScanner';
import { coercePlanStepClarifyPayload } from '@/turns/data/marks/planQuestions';
import { ifList, ifRecord, type PlanDocument, readPlan, textOf, withTexts } from './planDocument';
import { STEP_MARKERS } from './planMarkers';
import { mapPlanErrorToUserMessage } from './run/planErrors';
import {
  changeOutput,
  type FanoutResolution,
  type FanoutTask,
  type PlanStepOutput,
  readStepEvent,
  type StepOutputs,
  withClarification,
  withoutAbsent,
  withStepEnd,
  withStepStart,
} from './run/stepOutputs';
import { coerceVerificationReport } from './steps/verification';

export type StoredPlan = { plan: PlanDocument; stepOutputs: StepOutputs; planError: string | null };

/**
 * Reads the plan of a reply, and the results of its last run, which the service has added after the plan. For example:
 * `[PLAN:{…}][PLAN_STEP_START:{"key":"a"}]The output of the step[PLAN_STEP_END:{"key":"a"}]`
 */
export function parsePlanFromMessage(text: string): StoredPlan | null {
  const marker = readFirstPayload(text, '[PLAN:');
  const plan = readPlan(marker?.value);
  if (!marker || !plan) return null;
  const error = asText(asRecord(readFirstPayload(text, '[PLAN_ERROR:')?.value).message);
  return {
    plan,
    stepOutputs: parseStepOutputsFromContent(text.slice(marker.end)),
    planError: error && mapPlanErrorToUserMessage(error),
  };
}

/** What has been read so far. Text between two markers belongs to the step with the key `openKey`. */
type Fold = { outputs: StepOutputs; openKey: string | null };

function parseStepOutputsFromContent(text: string): StepOutputs {
  let fold: Fold = { outputs: {}, openKey: null };
  for (let position = 0; ; ) {
    const head = findMarkerHead(text, position, STEP_MARKERS);
    const payload = head && readMarkerPayload(text, head.payloadStart);
    if (!head || !payload) return fold.outputs;

    // Text directly before the start of a step belongs to none.
    const gap = head.name === 'PLAN_STEP_START' ? '' : text.slice(position, head.start);
    if (isRecord(payload.value)) fold = applyMarker(withText(fold, gap), head.name, payload.value);
    else if (head.name === 'PLAN_STEP_DONE') fold = { ...withText(fold, gap), openKey: null };
    else if (head.name !== 'PLAN_STEP_END') fold = withText(fold, gap);
    position = payload.end;
  }
}

function withText({ outputs, openKey }: Fold, text: string): Fold {
  if (!openKey || !text) return { outputs, openKey };
  return {
    openKey,
    outputs: changeOutput(outputs, openKey, ({ output = '' }) => ({ output: output + text })),
  };
}

function applyMarker({ outputs, openKey }: Fold, name: string, payload: Record<string, unknown>): Fold {
  const key = textOf(payload.key);
  switch (name) {
    case 'PLAN_STEP_START':
      return { outputs: withStepStart(outputs, key), openKey: key };
    case 'PLAN_STEP_END':
      return { outputs: withStepEnd(outputs, payload), openKey: null };
    case 'PLAN_STEP_EVENT':
      return {
        openKey,
        outputs: changeOutput(outputs, key, ({ events = [] }) => ({
          events: [...events, readStepEvent(payload)],
        })),
      };
    case 'PLAN_STEP_CLARIFY':
      return { openKey, outputs: withClarification(outputs, coercePlanStepClarifyPayload(payload)) };
    case 'PLAN_STEP_DONE': {
      const results = readResults(payload);
      const counts = Object.keys(results).length > 0;
      return {
        openKey: null,
        outputs: counts ? changeOutput(outputs, key || openKey, () => results) : outputs,
      };
    }
    default:
      return { outputs, openKey };
  }
}

function readResults(payload: Record<string, unknown>): Partial<PlanStepOutput> {
  const notes = asTexts(payload.fanoutNotes);
  return withoutAbsent({
    verification: coerceVerificationReport(payload.verification),
    fanoutTasks: ifList(
      payload.fanoutTasks,
      (task) => withTexts(task, 'url', 'output', 'prompt', 'error') as FanoutTask,
    ),
    fanoutNotes: notes.length > 0 ? notes : null,
    fanoutResolution: ifRecord(
      payload.fanoutResolution,
      (resolution) => withTexts(resolution, 'sourcePath', 'sharedDirection') as FanoutResolution,
    ),
  });
}

/**
 * Adds the results of checks and fan-outs, which only the reply's text contains. They are left out if the step has run
 * again since.
 */
export function withStoredResults(outputs: StepOutputs, stored: StepOutputs): StepOutputs {
  let next = outputs;
  for (const [
    key,
    { ranAt, verification, fanoutTasks, fanoutNotes, fanoutResolution } = NOTHING,
  ] of Object.entries(stored)) {
    const shown = outputs[key];
    const results = withoutAbsent({ verification, fanoutTasks, fanoutNotes, fanoutResolution });
    const isNews = Object.keys(results).some((field) => shown && !(field in shown));
    if (isNews && ranAt !== undefined && ranAt === shown?.ranAt)
      next = changeOutput(next, key, () => results);
  }
  return next;
}

const NOTHING: PlanStepOutput = { status: 'pending' };
