import { noteInstruction } from '@/chat/messages/stores/sentTexts';
import { currentCopy } from '@/i18n/copy';
import { getUiMessages } from '@/i18n/uiMessages.copy';
import { haptics } from '@/services/device/system/haptics';
import { isSame, mergeChange } from '@/services/mergeChange';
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
import { lastStepEndTime } from '../data/run/runState';
import { beginRequest, isEditable, type PlanCardSession, type PlanCardState } from './planCard';

/** Changes the plan, unless it became read-only while a sheet or dialog was open. */
export function updatePlan(card: PlanCardSession, change: (plan: PlanDocument) => PlanDocument) {
  if (!isEditable(card)) return;
  const before = card.state.snapshot();
  const plan = markEdited(change(before.plan), before);
  card.saver.save(plan);
  patch(card.state, { plan });
}

/**
 * Marks completed steps whose content has changed, so that their results are shown as stale. The service does the same
 * when it stores the plan, but doesn't return it.
 */
function markEdited(plan: PlanDocument, { plan: before, outputs }: PlanCardState): PlanDocument {
  const edited_at = lastStepEndTime(outputs) + 1;
  const isEdited = (step: PlanStep) =>
    outputs[step.key]?.status === 'completed' && !before.steps.some((earlier) => isSame(earlier, step));
  return { ...plan, steps: plan.steps.map((step) => (isEdited(step) ? { ...step, edited_at } : step)) };
}

/** Replaces the plan with an alternative to `original`, but keeps the edits since then. */
export const applyAlternative = (card: PlanCardSession, alternative: PlanDocument, original: PlanDocument) =>
  updatePlan(card, (plan) => mergeChange(alternative, original, plan));

export function updateStep(card: PlanCardSession, key: string, changes: Partial<PlanStep>) {
  noteInstruction(card.chatId, changes.prompt ?? '');
  updatePlan(card, (plan) => withStep(plan, key, changes));
}

export const removeStep = (card: PlanCardSession, key: string) =>
  updatePlan(card, (plan) => withoutStep(plan, key));

function createStep({ state }: PlanCardSession, title: string) {
  const { plan, outputs } = state.snapshot();
  return newStep(plan, Object.keys(outputs), title);
}

/** The new step isn't part of the plan until it is saved, because an empty one could run. */
export function addStep(card: PlanCardSession) {
  const messages = currentCopy(getUiMessages);
  const added = createStep(card, `${messages['mode.new']} · ${messages['mode.plan']}`);
  patch(card.state, { sheet: { kind: 'editor', key: added.key, added } });
}

/** The step is created again, so that its key and dependencies fit the current plan. */
export function saveAddedStep(card: PlanCardSession, changes: Partial<PlanStep>) {
  noteInstruction(card.chatId, changes.prompt ?? '');
  const step = { ...createStep(card, ''), ...changes };
  updatePlan(card, (plan) => ({ ...plan, steps: [...plan.steps, step] }));
  patch(card.state, { expandedKey: step.key });
}

/** Returns an error message. Null on success, or if the request was aborted. */
export async function amendPlan(card: PlanCardSession, instruction: string) {
  if (!isEditable(card)) return genericPlanError();
  haptics.lightImpact();
  noteInstruction(card.chatId, instruction);
  const signal = beginRequest(card, 'amend');
  patch(card.state, { isAmending: true, sheet: null });
  try {
    // Sends the user's edits first, as later ones would replace the amended plan.
    await card.saver.flush();
    const storedPlan = await card.saver.mergeRemoteChanges();
    // After a lost response, the stored plan is the amended one, unless it equals one from before the request. Without
    // `storedPlan`, this is unknown.
    const mayBeOlder = (stored: PlanDocument) =>
      !storedPlan ||
      [storedPlan, card.saver.lastSentPlan()].some((known) => known && isSamePlan(known, stored));
    const plan = await requestAmendedPlan(card.state.snapshot().plan, instruction, card, signal, mayBeOlder);
    if (signal.aborted) return null;
    card.saver.replaceWith(plan);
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
