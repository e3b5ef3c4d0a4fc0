import { findJsonValueEnd, findMarkerHead, isJsonOpener } from '@/turns/data/marks/markerScanner';

/**
 * The markers about steps, such as [PLAN_STEP_START:{"key":"step_1"}]. They occur in a run's stream and in the stored
 * reply. A PLAN_STEP_END contains the step's status and output, and a PLAN_STEP_DONE the results of its checks and
 * tasks.
 */
export const STEP_MARKERS = [
  'PLAN_STEP_START',
  'PLAN_STEP_END',
  'PLAN_STEP_EVENT',
  'PLAN_STEP_CLARIFY',
  'PLAN_STEP_CONTEXT',
  'PLAN_STEP_DONE',
  'PLAN_STEERING',
] as const;

export const RUN_MARKERS = [...STEP_MARKERS, 'PLAN_ERROR', 'PLAN_PAUSED'] as const;

const PLAN_MARKERS = ['PLAN', 'PLAN_PARTIAL', 'PLAN_INTERVIEW', ...RUN_MARKERS];

/** Whether a reply may contain a plan, or an interview (the questions before a plan). Their parser is loaded later. */
export const mayContainPlan = (text: string) =>
  text.includes('[PLAN:{') || text.includes('[PLAN_INTERVIEW:{');

/** Removes the markers, even one at the end that is still arriving. */
export function stripPlanMarkersForDisplay(text: string): string {
  if (!text.includes('[')) return text;
  return removeJsonMarkers(text)
    .replaceAll('[PLAN_DONE]', '')
    .replace(KEEPALIVE, '')
    .replaceAll('[STATUS:planning]', '');
}

/**
 * Matches "[KEEPALIVE]", which only keeps the connection open. Includes the line break after a marker on its own line,
 * and its event's "data:".
 */
const KEEPALIVE =
  /data:\s*\[KEEPALIVE(?:\s[^[\]]*)?\]\s*|^\[KEEPALIVE(?:\s[^[\]]*)?\]\n|\[KEEPALIVE(?:\s[^[\]]*)?\]/gm;

function removeJsonMarkers(text: string) {
  let result = '';
  let position = 0;
  let head = findMarkerHead(text, 0, PLAN_MARKERS);
  while (head) {
    const { start, payloadStart } = head;
    // "[PLAN: …" in a sentence isn't a marker, as its payload isn't JSON. At the text's end, the payload may still
    // arrive.
    const isMarker = payloadStart === text.length || isJsonOpener(text[payloadStart]);
    const end = findJsonValueEnd(text, payloadStart);
    // The rest of the marker hasn't arrived yet.
    if (isMarker && end === null) return result + text.slice(position, start);

    if (end !== null) {
      result += text.slice(position, start);
      position = text[end] === ']' ? end + 1 : end;
    }
    head = findMarkerHead(text, Math.max(position, payloadStart), PLAN_MARKERS);
  }
  return result + text.slice(position);
}
