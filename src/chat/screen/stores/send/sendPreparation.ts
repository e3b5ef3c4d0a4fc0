import { createStore, useStore } from '@/services/createStore';
import { startTiming } from '@/services/device/system/performanceReporter';
import { withRequestDeadline } from '@/services/requests';

type Outcome = 'success' | 'cancelled' | 'error';

/** Its `cause` is the original error. */
export class FailedStep extends Error {
  constructor(
    readonly step: string,
    cause: unknown,
  ) {
    super(`The step "${step}" has failed`, { cause });
  }
}

/** The steps of a send before its stream opens, such as uploading files. */
export type SendPreparation = {
  /** Aborted when the user stops the send. */
  signal: AbortSignal;
  /** Runs one step. Throws a `FailedStep` if that fails, takes too long or is stopped. */
  step: <Result>(
    name: string,
    work: (signal: AbortSignal) => Promise<Result>,
    deadlineMs: number,
  ) => Promise<Result>;
  finish: (outcome?: Outcome) => void;
};

/** `onLeave`: the user leaves the conversation, but the send goes on. */
type Callbacks = { onStop: () => void; onLeave: () => void };

export type SendPreparationOwner = ReturnType<typeof createSendPreparation>;

/** Callers check `isActive` first, so that a double tap sends only once. */
export function createSendPreparation() {
  const active = createStore<{ stop: () => void; leave: () => void } | null>(null);

  function begin(attachmentCount: number, { onStop, onLeave }: Callbacks): SendPreparation {
    const attributes = { attachmentCount: String(attachmentCount) };
    const report = startTiming('chat.prepare', attributes);
    const controller = new AbortController();
    const { signal } = controller;
    const release = () => active.set((current) => (current === handle ? null : current));
    const handle = {
      stop() {
        controller.abort();
        onStop();
        finish('cancelled');
      },
      leave() {
        onLeave();
        release();
      },
    };
    function finish(outcome: Outcome = 'success') {
      report(outcome);
      release();
    }
    active.set(handle);

    return {
      signal,
      finish,
      async step(preparationStep, work, deadlineMs) {
        const reportStep = startTiming('chat.prepare_step', { ...attributes, preparationStep });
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
