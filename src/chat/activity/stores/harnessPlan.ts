import { createStore, useStore } from '@/services/createStore';
import { onUserChange } from '@/services/session/userChange';
import type { HarnessTodo } from '@/turns/data/turnTypes';

/** The to-do list that a run keeps of its own work. It stays after the run's end, until the next one begins. */
export type HarnessPlanSnapshot = {
  /** Null while a new conversation has no id yet. */
  chatId: string | null;
  runId: string | null;
  /** A view keyed by it starts afresh for each run. */
  turnKey: string;
  /** Never empty. */
  todos: HarnessTodo[];
  running: boolean;
  /** The run waits, because the user asked it to. */
  held: boolean;
};

const plan = createStore<HarnessPlanSnapshot | null>(null);
onUserChange(() => plan.set(null));

export const useHarnessPlanState = () => useStore(plan);
export const publishHarnessPlan = (next: HarnessPlanSnapshot | null) =>
  plan.set(next?.todos.length ? next : null);

export function planBelongsToChat(
  snapshot: HarnessPlanSnapshot | null,
  chatId?: string | null,
  active = false,
) {
  if (!snapshot) return false;
  return snapshot.chatId ? snapshot.chatId === chatId : !chatId && snapshot.running && active;
}

type Known = Pick<HarnessPlanSnapshot, 'chatId' | 'runId' | 'todos' | 'held'>;

const NOTHING: Known = { chatId: null, runId: null, todos: [], held: false };

/** Makes snapshots of what a turn's stream tells. */
export function createHarnessPlanPublisher() {
  let known = NOTHING;

  function publish(changes: Partial<Known>, running = true) {
    known = { ...known, ...changes };
    publishHarnessPlan({ ...known, running, turnKey: known.runId ?? 'run' });
  }

  return {
    onPlan: (todos: HarnessTodo[]) => publish({ todos }),
    onPlanHold: (held: boolean) => publish({ held }),
    onIds({ chatId, runId }: { chatId?: string | null; runId?: string | null }) {
      if (runId && known.runId && runId !== known.runId) known = NOTHING;
      publish({ chatId: chatId ?? known.chatId, runId: runId ?? known.runId });
    },
    markEnded: () => publish({ held: false }, false),
    reset: () => publish(NOTHING),
  };
}
