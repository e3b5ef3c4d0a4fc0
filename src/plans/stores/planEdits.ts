import { currentCopy } from '@/i18n/copy';
import { getUiMessages } from '@/i18n/uiMessages.copy';
import { haptics } from '@/services/device/system/haptics';
import { mergeChange } from '@/services/mergeChange';
import { patch } from '@/services/watchStores';
import { requestAmendedPlan } from '../data/planCalls';
import {
  isSamePlan,
  newStep,
  type PlanDocument,
  type PlanStep,
  withoutStep,
  withStep,
} from '../data/planDocument';
import { genericPlanError } from '../data/run/planErrors';
import { beginRequest, isEditable, type PlanCardSession } from './planCard';

/** Does nothing unless the plan may be edited: a sheet or a question may have outlasted that. */
export function updatePlan(card: PlanCardSession, change: (plan: PlanDocument) => PlanDocument) {
  if (!isEditable(card)) return;
  const plan = change(card.state.snapshot().plan);
  card.saver.save(plan);
  patch(card.state, { plan });
}

/** An alternative for the plan that the service was `asked` about, with what has been edited since. */
export const takeAlternative = (card: PlanCardSession, alternative: PlanDocument, asked: PlanDocument) =>
  updatePlan(card, (plan) => mergeChange(alternative, asked, plan));

export const updateStep = (card: PlanCardSession, key: string, changes: Partial<PlanStep>) =>
  updatePlan(card, (plan) => withStep(plan, key, changes));

export const removeStep = (card: PlanCardSession, key: string) =>
  updatePlan(card, (plan) => withoutStep(plan, key));

/** Opens an empty step, which would run as it is: it belongs to the plan once it is saved. */
export function addStep(card: PlanCardSession) {
  const messages = currentCopy(getUiMessages);
  const added = newStep(card.state.snapshot().plan, `${messages['mode.new']} · ${messages['mode.plan']}`);
  patch(card.state, { sheet: { kind: 'editor', key: added.key, added } });
}

/** Others may have changed the plan since it was opened. */
export function saveAddedStep(card: PlanCardSession, changes: Partial<PlanStep>) {
  const step = { ...newStep(card.state.snapshot().plan, ''), ...changes };
  updatePlan(card, (plan) => ({ ...plan, steps: [...plan.steps, step] }));
  patch(card.state, { expandedKey: step.key });
}

/** Has the service change the plan as the user says. Tells why it didn't, or null. */
export async function amendPlan(card: PlanCardSession, instruction: string) {
  if (!isEditable(card)) return genericPlanError();
  haptics.lightImpact();
  const signal = beginRequest(card, 'amend');
  patch(card.state, { isAmending: true, sheet: null });
  try {
    // An edit that arrived later would take the place of the amended plan.
    await card.saver.flush();
    const before = await card.saver.catchUp();
    const isKnown = (stored: PlanDocument) =>
      !before || [before, card.saver.lastEdit()].some((known) => known && isSamePlan(known, stored));
    const plan = await requestAmendedPlan(card.state.snapshot().plan, instruction, card, signal, isKnown);
    if (signal.aborted) return null;
    card.saver.replaceBy(plan);
    patch(card.state, { plan, expandedKey: null });
    return null;
  } catch (error) {
    if (signal.aborted) return null;
    console.warn('[PlanCard] Amend failed', error);
    return genericPlanError();
  } finally {
    patch(card.state, { isAmending: false });
  }
}
