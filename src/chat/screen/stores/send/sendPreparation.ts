import { createStore, useStore } from '@/services/createStore';
import { startOperation } from '@/services/device/system/performanceReporter';
import { withRequestDeadline } from '@/services/requests';

type Outcome = 'success' | 'cancelled' | 'error';

/** Tells which step it was, and why: the cause. */
export class FailedStep extends Error {
  constructor(
    readonly step: string,
    cause: unknown,
  ) {
    super(`The step "${step}" has failed`, { cause });
  }
}

/** All that a send does before its stream opens. */
export type SendPreparation = {
  /** Aborted when the send was stopped. */
  signal: AbortSignal;
  /** Throws a `FailedStep`, also when its time is over or the preparation is stopped. */
  step: <Result>(
    name: string,
    work: (signal: AbortSignal) => Promise<Result>,
    deadlineMs: number,
  ) => Promise<Result>;
  finish: (outcome?: Outcome) => void;
};

/** What a send does when the user stops it, or leaves its conversation, where it goes on unseen. */
type Reactions = { onStop: () => void; onLeave: () => void };

export type SendPreparationOwner = ReturnType<typeof createSendPreparation>;

/** One preparation at a time, which `isBusy` sees to: this is what makes a double tap send once. */
export function createSendPreparation() {
  const active = createStore<{ stop: () => void; leave: () => void } | null>(null);

  function begin(attachmentCount: number, { onStop, onLeave }: Reactions): SendPreparation {
    const attributes = { attachmentCount: String(attachmentCount) };
    const report = startOperation('chat.prepare', attributes);
    const controller = new AbortController();
    const { signal } = controller;
    const letGo = () => active.set((current) => (current === handle ? null : current));
    const handle = {
      stop() {
        controller.abort();
        onStop();
        finish('cancelled');
      },
      leave() {
        onLeave();
        letGo();
      },
    };
    function finish(outcome: Outcome = 'success') {
      report(outcome);
      letGo();
    }
    active.set(handle);

    return {
      signal,
      finish,
      async step(preparationStep, work, deadlineMs) {
        const reportStep = startOperation('chat.prepare_step', { ...attributes, preparationStep });
        try {
          const result = await withRequestDeadline(work, deadlineMs, signal);
          reportStep('success');
          return result;
        } catch (error) {
          reportStep(signal.aborted ? 'cancelled' : 'error');
          throw new FailedStep(preparationStep, error);
        }
      },
    };
  }

  return {
    ...active,
    begin,
    isActive: () => active.snapshot() !== null,
    stop: () => active.snapshot()?.stop(),
    leave: () => active.snapshot()?.leave(),
  };
}

export const useSendPreparing = (owner: SendPreparationOwner) => useStore(owner, (active) => active !== null);
