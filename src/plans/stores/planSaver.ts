import { createStore } from '@/services/createStore';
import { mergeChange } from '@/services/mergeChange';
import { debounce } from '@/services/timing';
import { fetchStoredPlan, noteStoredPlan, type PlanPlace, replacePlan } from '../data/planCalls';
import type { PlanDocument } from '../data/planDocument';

export type PlanSaver = ReturnType<typeof createPlanSaver>;

/** "unsaved": the service couldn't be told. */
export type SavingStatus = 'idle' | 'waiting' | 'sending' | 'unsaved';

type PlanOwner = {
  /** The plan that the service had when the user began to edit. */
  before: () => PlanDocument;
  /** Plans that the service has or is about to get, before the reply can show them. */
  onSent: (...plans: PlanDocument[]) => void;
  /** `edited` is on the service as `stored`, with what others have changed. */
  onStored: (stored: PlanDocument, edited: PlanDocument) => void;
  /** Whether the plan is being run, and the card doesn't know. */
  isRunElsewhere: () => Promise<boolean>;
  /** The plan is run without these edits. */
  onLate: (edited: PlanDocument) => void;
};

/**
 * Sends the user's edits to the service, 700 ms after the last one, and keeps them until it has them. It takes only
 * whole plans, so they are laid over the latest one.
 */
export function createPlanSaver(place: PlanPlace, owner: PlanOwner) {
  const { before, onSent, onStored } = owner;
  const status = createStore<SavingStatus>('idle');
  let unsaved: PlanDocument | null = null;
  let lastEdit: PlanDocument | null = null;
  let queue: Promise<unknown> = Promise.resolve();

  async function sendUnsaved() {
    const edited = unsaved;
    if (!edited) return;
    status.set('sending');
    try {
      const now = await fetchStoredPlan(place);
      if (await owner.isRunElsewhere()) return giveWay(now);
      if (!unsaved) return;
      const plan = now ? mergeChange(edited, before(), now) : edited;
      onSent(...(now ? [now] : []), plan);
      lastEdit = plan;
      await replacePlan(now, plan, place);
      unsaved = unsaved === edited ? null : unsaved && mergeChange(unsaved, edited, plan);
      onStored(plan, edited);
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

  /** Drops the edits for the plan as it is run. */
  function giveWay(stored = before()) {
    if (!unsaved) return;
    const edited = unsaved;
    owner.onLate(edited);
    onSent(stored);
    onStored(stored, edited);
    drop();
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
    /** What waits to be sent goes on waiting until the next `flush`. */
    rest() {
      sendSoon.cancel();
      if (status.snapshot() === 'waiting') status.set('unsaved');
    },
    drop,
    giveWay,
    /** Takes up what others have changed meanwhile. Gives the stored plan, if the service could be asked. */
    async catchUp() {
      const now = await fetchStoredPlan(place).catch(() => undefined);
      if (now) {
        onSent(now);
        onStored(now, before());
      }
      return now;
    },
    /** The service has stored a plan that came by another way, and takes the place of what waits here. */
    replaceBy(stored: PlanDocument) {
      noteStoredPlan(before(), stored, place);
      onSent(stored);
      onStored(stored, stored);
      drop();
    },
  };
}
