import { createStore, useStore } from '@/services/createStore';
import { startOperation } from '@/services/device/system/performanceReporter';
import { withRequestDeadline } from '@/services/requests';

type Outcome = 'success' | 'cancelled' | 'error';

/** All that a send does before its stream opens. */
export type SendPreparation = {
  /** Aborted when the send was stopped, or its conversation left. */
  signal: AbortSignal;
  /** Fails when its time is over, or the preparation is aborted. */
  step: <Result>(
    name: string,
    work: (signal: AbortSignal) => Promise<Result>,
    deadlineMs: number,
  ) => Promise<Result>;
  /** How to take back what the send has changed on screen. */
  setRollback: (action: () => void) => void;
  abort: (rollsBack: boolean, outcome?: Outcome) => void;
  finish: (outcome?: Outcome) => void;
};

export type SendPreparationOwner = ReturnType<typeof createSendPreparation>;

/** One preparation at a time: this is what makes a double tap send once. */
export function createSendPreparation() {
  const active = createStore<SendPreparation | null>(null);

  function begin(attachmentCount: number): SendPreparation | null {
    if (active.snapshot()) return null;
    const attributes = { attachmentCount: String(attachmentCount) };
    const report = startOperation('chat.prepare', attributes);
    const controller = new AbortController();
    const { signal } = controller;
    let rollback: (() => void) | undefined;

    const preparation: SendPreparation = {
      signal,
      async step(preparationStep, work, deadlineMs) {
        const reportStep = startOperation('chat.prepare_step', { ...attributes, preparationStep });
        try {
          const result = await withRequestDeadline(work, deadlineMs, signal);
          reportStep('success');
          return result;
        } catch (error) {
          reportStep(signal.aborted ? 'cancelled' : 'error');
          throw error;
        }
      },
      setRollback(action) {
        rollback = action;
      },
      abort(rollsBack, outcome = 'cancelled') {
        if (active.snapshot() !== preparation || signal.aborted) return;
        controller.abort();
        try {
          if (rollsBack) rollback?.();
        } finally {
          preparation.finish(outcome);
        }
      },
      finish(outcome = 'success') {
        report(outcome);
        active.set((current) => (current === preparation ? null : current));
      },
    };
    active.set(preparation);
    return preparation;
  }

  return {
    ...active,
    begin,
    isActive: () => active.snapshot() !== null,
    cancel: (rollsBack = false) => active.snapshot()?.abort(rollsBack),
  };
}

export const useSendPreparing = (owner: SendPreparationOwner) => useStore(owner, (active) => active !== null);
