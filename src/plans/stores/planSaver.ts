import { createStore } from '@/services/createStore';
import { debounce } from '@/services/timing';
import { type PlanPlace, persistPlan } from '../data/planCalls';
import type { PlanDocument } from '../data/planDocument';

export type PlanSaver = ReturnType<typeof createPlanSaver>;

/** Sends the user's edits to the service, 700 ms after the last one, and keeps them until it has them. */
export function createPlanSaver(place: PlanPlace) {
  /** "unsaved": the service couldn't be told. */
  const status = createStore<'idle' | 'waiting' | 'sending' | 'unsaved'>('idle');
  let unsaved: PlanDocument | null = null;
  let queue: Promise<unknown> = Promise.resolve();

  async function sendUnsaved() {
    const plan = unsaved;
    if (!plan) return;
    status.set('sending');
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

  return {
    status,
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
    /** The service has stored a plan that came by another way, and takes the place of what waits here. */
    dropUnsaved() {
      sendSoon.cancel();
      unsaved = null;
      status.set('idle');
    },
  };
}
