import { useState } from 'react';
import { createTaskQueue } from '@/services/taskQueue';
import { useSingleFlight } from '@/ui/hooks/useSingleFlight';

type Operation = () => Promise<unknown>;

/** Runs one action at a time. If it fails, `retry` repeats exactly that action. */
export function useActionRunner() {
  const [failure, setFailure] = useState<{ operation: Operation } | null>(null);
  const [enqueue] = useState(createTaskQueue);
  function attempt(operation: Operation) {
    setFailure(null);
    return operation().catch(() => setFailure({ operation }));
  }
  const [isBusy, run] = useSingleFlight(attempt);
  return {
    isBusy,
    run,
    /** For actions that the user repeats for other rows before the service has answered. */
    runInOrder: (operation: Operation) => void enqueue(() => attempt(operation)),
    retry: failure && (() => run(failure.operation)),
  };
}
