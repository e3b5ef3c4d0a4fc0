import { stripCanvasMarkers } from '@/turns/data/marks/stripCanvasMarkers';
import { SYNTHESIS_STEP_KEY } from './planDocument';
import { parsePlanFromMessage } from './storedPlan';

/** Returns a reply's plan as a text to copy: its final result, or else its goal and steps. */
export function planAsText(reply: string) {
  const stored = parsePlanFromMessage(reply);
  if (!stored) return '';
  const { plan, stepOutputs } = stored;
  const result = stripCanvasMarkers(stepOutputs[SYNTHESIS_STEP_KEY]?.output ?? '').trim();
  return result || [plan.goal, ...plan.steps.map(({ title }, index) => `${index + 1}. ${title}`)].join('\n');
}
