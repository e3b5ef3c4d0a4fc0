import { createStore } from '@/services/createStore';
import { debounce } from '@/services/timing';
import { type PlanPlace, persistPlan } from '../data/planCalls';
import type { PlanDocument } from '../data/planDocument';

export type PlanSaver = ReturnType<typeof createPlanSaver>;

/** Sends the user's edits to the service, 700 ms after the last one. A failure is made good by the next edit. */
export function createPlanSaver(place: PlanPlace) {
  const status = createStore<'idle' | 'waiting' | 'sending'>('idle');
  let queue: Promise<unknown> = Promise.resolve();

  const send = debounce((plan: PlanDocument) => {
    status.set('sending');
    // One after the other, or an older plan might be stored last.
    const sent = queue
      .then(() => persistPlan(plan, place))
      .catch((error) => console.warn('[PlanCard] persist edit failed', error))
      .then(() => {
        if (queue === sent && status.snapshot() === 'sending') status.set('idle');
      });
    queue = sent;
  }, 700);

  return {
    status,
    save(plan: PlanDocument) {
      if (!place.chatId || !place.messageId) return;
      status.set('waiting');
      send(plan);
    },
    /** Sends what waits, and ends when the service has answered. */
    flush() {
      send.flush();
      return queue;
    },
  };
}
