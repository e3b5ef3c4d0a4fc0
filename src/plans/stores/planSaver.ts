import { createStore } from '@/services/createStore';
import { mergeChange } from '@/services/mergeChange';
import { debounce } from '@/services/timing';
import { fetchStoredPlan, noteStoredPlan, type ReplyIds, replacePlan } from '../data/planCalls';
import type { PlanDocument } from '../data/planDocument';

export type PlanSaver = ReturnType<typeof createPlanSaver>;

/**
 * The state of the user's edits:
 * idle → waiting: the user has edited the plan.
 * waiting → sending: 700 ms have passed, or `flush` was called.
 * waiting → unsaved: `pause` was called.
 * sending → idle: the service has stored the edits.
 * sending → unsaved: they couldn't be sent. The next edit or `flush` tries again.
 */
export type SavingStatus = 'idle' | 'waiting' | 'sending' | 'unsaved';

type PlanOwner = {
  /** Returns the service's latest plan that the card knows. */
  basePlan: () => PlanDocument;
  /** Receives plans that the service has or will soon have, so that the card recognises them in the reply. */
  onSent: (...plans: PlanDocument[]) => void;
  /** Receives the service's latest plan, to which the card applies the user's changes since `edited`. */
  onStored: (stored: PlanDocument, edited: PlanDocument) => void;
  /** Whether another device is running the plan without the card's knowledge. */
  isRunElsewhere: () => Promise<boolean>;
  /** Receives edits that are too late, because the plan is being run without them. */
  onLate: (edited: PlanDocument) => void;
};

/** Sends the user's edits. The service only accepts whole plans, so the edits are merged into its latest plan first. */
export function createPlanSaver(replyIds: ReplyIds, owner: PlanOwner) {
  const { basePlan, onSent, onStored } = owner;
  const status = createStore<SavingStatus>('idle');
  let unsaved: PlanDocument | null = null;
  let lastSentPlan: PlanDocument | null = null;
  let queue: Promise<unknown> = Promise.resolve();

  async function sendUnsaved() {
    const edited = unsaved;
    if (!edited) return;
    status.set('sending');
    try {
      const remote = await fetchStoredPlan(replyIds);
      if (await owner.isRunElsewhere()) return dropLateEdits(remote);
      // The edits were dropped in the meantime.
      if (!unsaved) return;
      const plan = remote ? mergeChange(edited, basePlan(), remote) : edited;
      onSent(...(remote ? [remote] : []), plan);
      lastSentPlan = plan;
      await replacePlan(remote, plan, replyIds);
      // Edits that were made during the request are still unsaved.
      const wasEditedAgain = unsaved !== edited;
      unsaved = wasEditedAgain && unsaved ? mergeChange(unsaved, edited, plan) : null;
      onStored(plan, edited);
    } catch (error) {
      console.warn('[PlanCard] persist edit failed', error);
    }
    // After another edit, the status stays "waiting".
    if (status.snapshot() === 'sending') status.set(unsaved ? 'unsaved' : 'idle');
  }

  /** Sends one plan at a time, as an older one might otherwise be stored last. */
  function send() {
    queue = queue.then(sendUnsaved);
  }
  const sendSoon = debounce(send, 700);

  function drop() {
    sendSoon.cancel();
    unsaved = null;
    status.set('idle');
  }

  /** Drops edits that a run can't use any more, and shows their text as late. */
  function dropLateEdits(stored = basePlan()) {
    if (!unsaved) return;
    const edited = unsaved;
    owner.onLate(edited);
    onSent(stored);
    onStored(stored, edited);
    drop();
  }

  return {
    status,
    lastSentPlan: () => lastSentPlan,
    save(plan: PlanDocument) {
      if (!replyIds.chatId || !replyIds.messageId) return;
      unsaved = plan;
      status.set('waiting');
      sendSoon();
    },
    /** Resolves when the edits are stored, or couldn't be sent. */
    flush() {
      sendSoon.cancel();
      if (unsaved) send();
      return queue;
    },
    /** Stops the timer. Unsaved edits then wait for the next `flush`. */
    pause() {
      sendSoon.cancel();
      if (status.snapshot() === 'waiting') status.set('unsaved');
    },
    drop,
    dropLateEdits,
    /** Returns undefined if the service can't be reached, or has no such plan. */
    async mergeRemoteChanges() {
      const remote = await fetchStoredPlan(replyIds).catch(() => undefined);
      if (remote) {
        onSent(remote);
        onStored(remote, basePlan());
      }
      return remote;
    },
    /** Replaces unsaved edits with what the service has stored through another request. */
    replaceWith(stored: PlanDocument) {
      noteStoredPlan(basePlan(), stored, replyIds);
      onSent(stored);
      onStored(stored, stored);
      drop();
    },
  };
}
