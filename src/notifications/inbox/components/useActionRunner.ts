import { useState } from 'react';
import { useSingleFlight } from '@/ui/hooks/useSingleFlight';

type Operation = () => Promise<unknown>;

/** Runs one action at a time. If it fails, `retry` repeats exactly that action. */
export function useActionRunner() {
  const [failure, setFailure] = useState<{ operation: Operation } | null>(null);
  const [isBusy, run] = useSingleFlight((operation: Operation) => {
    setFailure(null);
    return operation().catch(() => setFailure({ operation }));
  });
  return { isBusy, run, retry: failure && (() => run(failure.operation)) };
}
