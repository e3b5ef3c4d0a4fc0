import { createStore } from '@/services/createStore';
import { debounce } from '@/services/timing';
import { type PlanPlace, persistPlan } from '../data/planCalls';
import type { PlanDocument } from '../data/planDocument';

export type PlanSaver = ReturnType<typeof createPlanSaver>;

/** "unsaved": the service couldn't be told. */
export type SavingStatus = 'idle' | 'waiting' | 'sending' | 'unsaved';

/**
 * Sends the user's edits to the service, 700 ms after the last one, and keeps them until it has them. `onSent` is
 * told of every plan that the service gets, before its reply can show it.
 */
export function createPlanSaver(place: PlanPlace, onSent: (plan: PlanDocument) => void) {
  const status = createStore<SavingStatus>('idle');
  let unsaved: PlanDocument | null = null;
  let lastEdit: PlanDocument | null = null;
  let queue: Promise<unknown> = Promise.resolve();

  async function sendUnsaved() {
    const plan = unsaved;
    if (!plan) return;
    status.set('sending');
    onSent(plan);
    lastEdit = plan;
    try {
      await persistPlan(plan, place);
      if (unsaved === plan) unsaved = null;
    } catch (error) {
      console.warn('[PlanCard] persist edit failed', error);
    }
    // An edit made meanwhile waits for its own turn.
    if (status.snapshot() === 'sending') status.set(unsaved ? 'unsaved' : 'idle');
  }

  /** One after the other, or an older plan might be stored last. */
  function send() {
    queue = queue.then(sendUnsaved);
  }
  const sendSoon = debounce(send, 700);

  function drop() {
    sendSoon.cancel();
    unsaved = null;
    status.set('idle');
  }

  return {
    status,
    /** The last edit that was sent. */
    lastEdit: () => lastEdit,
    save(plan: PlanDocument) {
      if (!place.chatId || !place.messageId) return;
      unsaved = plan;
      status.set('waiting');
      sendSoon();
    },
    /** Sends what the service doesn't have, and ends when it has answered. */
    flush() {
      sendSoon.cancel();
      if (unsaved) send();
      return queue;
    },
    drop,
    /** The service has stored a plan that came by another way, and takes the place of what waits here. */
    replaceBy(stored: PlanDocument) {
      onSent(stored);
      drop();
    },
  };
}
