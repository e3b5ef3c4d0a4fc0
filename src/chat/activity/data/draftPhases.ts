import { lookUp } from '@/services/parse';

type DraftPhase = 'plan_context' | 'plan_questions' | 'plan_drafting';

/** A turn's status is either a text for the user, or one of these names for a phase of planning. */
const PHASES: Record<string, DraftPhase> = {
  plan_context: 'plan_context',
  plan_questions: 'plan_questions',
  plan_drafting: 'plan_drafting',
  planning: 'plan_drafting',
};

/** Returns the phase that the turn has entered last. Returning to an earlier phase doesn't count. */
export const currentDraftPhase = (statuses: string[]) =>
  [...new Set(statuses.flatMap((status) => lookUp(PHASES, status) ?? []))].at(-1) ?? null;

export function describeStatus(
  status: string | null | undefined,
  { draftPhases }: { draftPhases: Record<DraftPhase, string> },
) {
  const text = status?.trim() ?? '';
  const phase = lookUp(PHASES, text);
  return phase ? draftPhases[phase] : text;
}
