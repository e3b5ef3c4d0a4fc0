import {
  findJsonValueEnd,
  findMarkerHead,
  findMarkers,
  isJsonOpener,
} from '@/chat/data/markers/markerScanner';
import { asRecord, asRecords, asText, parseJson } from '@/services/parse';

/** A plan travels in a reply's text, and so does what its run tells. */
const PLAN_MARKERS = [
  'PLAN',
  'PLAN_PARTIAL',
  'PLAN_INTERVIEW',
  'PLAN_STEP_START',
  'PLAN_STEP_END',
  'PLAN_STEP_EVENT',
  'PLAN_STEP_CLARIFY',
  'PLAN_STEP_CONTEXT',
  'PLAN_STEP_DONE',
  'PLAN_STEERING',
  'PLAN_ERROR',
  'PLAN_PAUSED',
];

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

/** What a plan is about: its steps, or the questions that come before it. */
export type PlanOutline = { kind: 'plan' | 'interview'; goal: string; items: string[] };

export function findPlanOutline(text: string): PlanOutline | null {
  if (!text.includes('[PLAN')) return null;
  const payloadOf = (name: string) => asRecord(parseJson(findMarkers(text, [name])[0]?.payload));

  const plan = payloadOf('PLAN');
  if (Array.isArray(plan.steps)) return readOutline('plan', plan.goal, plan.steps, 'title');
  const interview = payloadOf('PLAN_INTERVIEW');
  const outline = readOutline('interview', interview.goal, interview.questions, 'question');
  return outline.items.length > 0 ? outline : null;
}

const readOutline = (kind: PlanOutline['kind'], goal: unknown, list: unknown, name: string): PlanOutline => ({
  kind,
  goal: asText(goal) ?? '',
  items: asRecords(list, (item) => asText(item[name])).filter((text) => text !== null),
});
