import { lookUp } from '@/services/parse';

type DraftPhase = 'plan_context' | 'plan_questions' | 'plan_drafting';

/** The statuses by which a turn tells how far it is with a plan. It says all others in words. */
const PHASES: Record<string, DraftPhase> = {
  plan_context: 'plan_context',
  plan_questions: 'plan_questions',
  plan_drafting: 'plan_drafting',
  planning: 'plan_drafting',
};

/** The phase that a turn has entered last. Coming back to an earlier one doesn't count. */
export const currentDraftPhase = (statuses: string[]) =>
  [...new Set(statuses.flatMap((status) => lookUp(PHASES, status) ?? []))].at(-1) ?? null;

/** What the user reads of a turn's status. */
export function describeStatus(
  status: string | null | undefined,
  { draftPhases }: { draftPhases: Record<DraftPhase, string> },
) {
  const told = status?.trim() ?? '';
  const phase = lookUp(PHASES, told);
  return phase ? draftPhases[phase] : told;
}
