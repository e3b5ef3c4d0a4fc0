import { createStore, useStore } from '@/services/createStore';
import { onUserChange } from '@/services/session/userChange';
import type { HarnessTodo } from '@/turns/data/turnTypes';

/** The to-do list of a run (the service's work on a turn). It can stay until the next run begins. */
export type HarnessPlanSnapshot = {
  /** Null while a new conversation has no id. */
  chatId: string | null;
  runId: string | null;
  /** Used as a key, so that a view is reset for each run. */
  turnKey: string;
  todos: HarnessTodo[];
  running: boolean;
  /** Whether the user has paused the run. */
  held: boolean;
};

const plan = createStore<HarnessPlanSnapshot | null>(null);
onUserChange(() => plan.set(null));

export const useHarnessPlanState = () => useStore(plan);
export const publishHarnessPlan = (next: HarnessPlanSnapshot | null) =>
  plan.set(next?.todos.length ? next : null);

/** A new chat has no id yet, so its running turn (`active`) counts. */
export function planBelongsToChat(
  snapshot: HarnessPlanSnapshot | null,
  chatId?: string | null,
  active = false,
) {
  if (!snapshot) return false;
  return snapshot.chatId ? snapshot.chatId === chatId : !chatId && snapshot.running && active;
}

type Reported = Pick<HarnessPlanSnapshot, 'chatId' | 'runId' | 'todos' | 'held'>;

const NOTHING_REPORTED: Reported = { chatId: null, runId: null, todos: [], held: false };

/** Collects what a turn's stream reports, and publishes it as the plan. */
export function createHarnessPlanPublisher() {
  let reported = NOTHING_REPORTED;

  function publish(changes: Partial<Reported>, running = true) {
    reported = { ...reported, ...changes };
    publishHarnessPlan({ ...reported, running, turnKey: reported.runId ?? 'run' });
  }

  return {
    onPlan: (todos: HarnessTodo[]) => publish({ todos }),
    onPlanHold: (held: boolean) => publish({ held }),
    onIds({ chatId, runId }: { chatId?: string | null; runId?: string | null }) {
      const isNewRun = runId && reported.runId && runId !== reported.runId;
      if (isNewRun) reported = NOTHING_REPORTED;
      publish({ chatId: chatId ?? reported.chatId, runId: runId ?? reported.runId });
    },
    markEnded: () => publish({ held: false }, false),
    reset: () => publish(NOTHING_REPORTED),
  };
}
