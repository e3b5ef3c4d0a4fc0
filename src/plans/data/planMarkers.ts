import { findJsonValueEnd, findMarkerHead, isJsonOpener } from '@/turns/data/marks/markerScanner';

/** What a run tells of its steps, in its stream and in the stored reply alike. */
export const STEP_MARKERS = [
  'PLAN_STEP_START',
  'PLAN_STEP_END',
  'PLAN_STEP_EVENT',
  'PLAN_STEP_CLARIFY',
  'PLAN_STEP_CONTEXT',
  'PLAN_STEP_DONE',
  'PLAN_STEERING',
] as const;

/** The markers of a run's stream that carry JSON. */
export const RUN_MARKERS = [...STEP_MARKERS, 'PLAN_ERROR', 'PLAN_PAUSED'] as const;

/** A plan travels in a reply's text, and so does what its run tells. */
const PLAN_MARKERS = ['PLAN', 'PLAN_PARTIAL', 'PLAN_INTERVIEW', ...RUN_MARKERS];

/** Whether a reply may have a card to show. The card's own code, which is loaded later, reads it closely. */
export const mayHoldPlan = (text: string) => text.includes('[PLAN:{') || text.includes('[PLAN_INTERVIEW:{');

/** The text without its plan markers. One that is still arriving takes everything behind it along. */
export function stripPlanMarkersForDisplay(text: string): string {
  if (!text.includes('[')) return text;
  return withoutPlanMarkers(text)
    .replaceAll('[PLAN_DONE]', '')
    .replace(KEEPALIVE, '')
    .replaceAll('[STATUS:planning]', '');
}

/** On a line of its own, or with the line ends of the event that it was, it takes these along. */
const KEEPALIVE =
  /data:\s*\[KEEPALIVE(?:\s[^[\]]*)?\]\s*|^\[KEEPALIVE(?:\s[^[\]]*)?\]\n|\[KEEPALIVE(?:\s[^[\]]*)?\]/gm;

function withoutPlanMarkers(text: string) {
  let kept = '';
  let position = 0;
  let head = findMarkerHead(text, 0, PLAN_MARKERS);
  while (head) {
    const { start, payloadStart } = head;
    // "[PLAN: …" in a sentence is no marker: its payload would be an object.
    const isMarker = payloadStart === text.length || isJsonOpener(text[payloadStart]);
    const end = findJsonValueEnd(text, payloadStart);
    if (isMarker && end === null) return kept + text.slice(position, start);

    if (end !== null) {
      kept += text.slice(position, start);
      position = text[end] === ']' ? end + 1 : end;
    }
    head = findMarkerHead(text, Math.max(position, payloadStart), PLAN_MARKERS);
  }
  return kept + text.slice(position);
}
