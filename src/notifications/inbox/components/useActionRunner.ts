import { useState } from 'react';
import { createTaskQueue } from '@/services/taskQueue';
import { useSingleFlight } from '@/ui/hooks/useSingleFlight';

type Operation = () => Promise<unknown>;

/** Runs the user's actions. If one fails, `retry` repeats exactly that action, or all that have failed in a series. */
export function useActionRunner() {
  const [failure, setFailure] = useState<{ operation: Operation } | null>(null);
  const [enqueue] = useState(createTaskQueue);
  const attempt = (operation: Operation) =>
    operation().catch(() =>
      setFailure((earlier) => ({
        operation: earlier ? () => earlier.operation().then(operation) : operation,
      })),
    );
  const [isBusy, run] = useSingleFlight((operation: Operation) => {
    setFailure(null);
    return attempt(operation);
  });
  return {
    isBusy,
    run,
    /** For actions that the user repeats for other rows before the service has answered. */
    runInOrder(operation: Operation) {
      // At the press, and not when the action's turn comes: that would hide the failure of the action before it.
      setFailure(null);
      void enqueue(() => attempt(operation));
    },
    retry: failure && (() => run(failure.operation)),
  };
}
