/*
 * Turns a reply's text back into a plan with the state of its steps. After the plan's own marker,
 * the text is walked from marker to marker, and the outputs and the key of the open step are
 * handed from one to the next. Their order matters, because it decides to which step the text in
 * between belongs. A separate function adds the parsed results to outputs that a card already has,
 * if both come from the same run.
 */
import { asRecord, asText, asTexts, isRecord } from '@/services/parse';
import { readFirstPayload, readMarkerPayload } from '@/turns/data/marks/markerPayload';
import { findMarkerHead } from '@/turns/data/marks/markerScanner';
import { coercePlanStepClarifyPayload } from '@/turns/data/marks/planQuestions';
import {
  ifRecord,
  type PlanDocument,
  readOptionalList,
  readPlan,
  textOf,
  withTextFields,
} from './planDocument';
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
  withoutNullish,
  withStepEnd,
  withStepStart,
} from './run/stepOutputs';
import { coerceVerificationReport } from './steps/verification';

export type StoredPlan = { plan: PlanDocument; stepOutputs: StepOutputs; planError: string | null };

/**
 * Reads a reply's plan, and the results of its last run, which follow the plan:
 * `[PLAN:{…}][PLAN_STEP_START:{"key":"a"}]The output of the step[PLAN_STEP_END:{"key":"a"}]`
 */
export function parsePlanFromMessage(text: string): StoredPlan | null {
  const marker = readFirstPayload(text, '[PLAN:');
  const plan = readPlan(marker?.value);
  if (!marker || !plan) return null;
  // Searches the whole reply, not just the text after the plan. Without a readable plan, the error
  // isn't returned either, because the function has ended by then.
  const error = asText(asRecord(readFirstPayload(text, '[PLAN_ERROR:')?.value).message);
  return {
    plan,
    stepOutputs: parseStepOutputsFromContent(text.slice(marker.end)),
    planError: error && mapPlanErrorToUserMessage(error),
  };
}

/** Text between two markers belongs to the step with the key `openKey`. */
type ReadResults = { outputs: StepOutputs; openKey: string | null };

/**
 * In a start of step a, the text "One" and an end, the start opens a. "One" then lies between the
 * old position and the end's marker, so it is added to a before the end is applied and closes the
 * step.
 */
function parseStepOutputsFromContent(text: string): StepOutputs {
  let results: ReadResults = { outputs: {}, openKey: null };
  for (let position = 0; ; ) {
    const head = findMarkerHead(text, position, STEP_MARKERS);
    const payload = head && readMarkerPayload(text, head.payloadStart);
    // Text after the last marker is left out, so a step that was still being written lacks its
    // latest text.
    if (!head || !payload) return results.outputs;

    // Text directly before the start of a step belongs to none.
    const textBefore = head.name === 'PLAN_STEP_START' ? '' : text.slice(position, head.start);
    // A marker with invalid JSON is ignored. But PLAN_STEP_DONE still ends the step, and the text before a
    // PLAN_STEP_END is dropped.
    if (isRecord(payload.value))
      results = applyMarker(withText(results, textBefore), head.name, payload.value);
    else if (head.name === 'PLAN_STEP_DONE') results = { ...withText(results, textBefore), openKey: null };
    else if (head.name !== 'PLAN_STEP_END') results = withText(results, textBefore);
    position = payload.end;
  }
}

function withText({ outputs, openKey }: ReadResults, text: string): ReadResults {
  // Drops text outside of steps, such as what follows a step's end. An empty key counts as no open
  // step.
  if (!openKey || !text) return { outputs, openKey };
  return {
    openKey,
    outputs: changeOutput(outputs, openKey, ({ output = '' }) => ({ output: output + text })),
  };
}

function applyMarker(
  { outputs, openKey }: ReadResults,
  name: string,
  payload: Record<string, unknown>,
): ReadResults {
  const key = textOf(payload.key);
  switch (name) {
    case 'PLAN_STEP_START':
      return { outputs: withStepStart(outputs, key), openKey: key };
    case 'PLAN_STEP_END':
      // Closes the open step, even if the payload has the key of another one.
      return { outputs: withStepEnd(outputs, payload), openKey: null };
    // Changes the step that the payload names, but leaves the open step open, so that its text can
    // continue after the event.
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
      // Fields that the marker lacks have been removed, so an empty object means that there is
      // nothing to store, and the outputs stay the same object.
      const hasResults = Object.keys(results).length > 0;
      return {
        openKey: null,
        // Without a key, the results belong to the open step.
        outputs: hasResults ? changeOutput(outputs, key || openKey, () => results) : outputs,
      };
    }
    default:
      return { outputs, openKey };
  }
}

function readResults(payload: Record<string, unknown>): Partial<PlanStepOutput> {
  // An empty list of notes becomes null below and is removed like a missing one. An empty list of
  // tasks is kept.
  const notes = asTexts(payload.fanoutNotes);
  return withoutNullish({
    verification: coerceVerificationReport(payload.verification),
    fanoutTasks: readOptionalList(
      payload.fanoutTasks,
      (task) => withTextFields(task, 'url', 'output', 'prompt', 'error') as FanoutTask,
    ),
    fanoutNotes: notes.length > 0 ? notes : null,
    fanoutResolution: ifRecord(
      payload.fanoutResolution,
      (resolution) => withTextFields(resolution, 'sourcePath', 'sharedDirection') as FanoutResolution,
    ),
  });
}

/**
 * Adds the results of checks and fan-outs, which the app reads only from the reply's text. Leaves out those of an
 * earlier run.
 */
export function withStoredResults(outputs: StepOutputs, stored: StepOutputs): StepOutputs {
  let next = outputs;
  for (const [key, output] of Object.entries(stored)) {
    if (!output) continue;
    const { ranAt, verification, fanoutTasks, fanoutNotes, fanoutResolution } = output;
    const current = outputs[key];
    const results = withoutNullish({ verification, fanoutTasks, fanoutNotes, fanoutResolution });
    // One missing field is enough to write all stored results of the step again. A step that the
    // card has no output for is left out, so this never adds steps.
    const lacksResults = Object.keys(results).some((field) => current && !(field in current));
    // Without the check for undefined, two outputs that both lack a time would pass as the same
    // run.
    const isSameRun = ranAt !== undefined && ranAt === current?.ranAt;
    if (lacksResults && isSameRun) next = changeOutput(next, key, () => results);
  }
  return next;
}
