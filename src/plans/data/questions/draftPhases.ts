/** The statuses by which a turn tells how far it is with a plan. */
const PLAN_DRAFT_PHASE_LABELS = {
  plan_context: 'Gathering your context',
  plan_questions: 'Checking if a few quick questions would help',
  plan_drafting: 'Drafting your plan',
  planning: 'Drafting your plan',
} as const;

type PlanDraftPhase = keyof typeof PLAN_DRAFT_PHASE_LABELS;

const isPlanDraftPhase = (status: string): status is PlanDraftPhase =>
  Object.hasOwn(PLAN_DRAFT_PHASE_LABELS, status);

/** The phase that a turn has entered last. Coming back to an earlier one doesn't count. */
export function currentDraftPhase(statuses: string[]) {
  const labels = statuses.filter(isPlanDraftPhase).map((phase) => PLAN_DRAFT_PHASE_LABELS[phase]);
  return [...new Set(labels)].at(-1) ?? null;
}
