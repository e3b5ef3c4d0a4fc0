import { useState } from 'react';
import { useSingleFlight } from '@/ui/hooks/useSingleFlight';

type Operation = () => Promise<unknown>;

/** One action at a time. One that fails is kept, so that `retry` repeats exactly that. */
export function useActionRunner() {
  const [failure, setFailure] = useState<{ operation: Operation } | null>(null);
  const [isBusy, run] = useSingleFlight((operation: Operation) => {
    setFailure(null);
    return operation().catch(() => setFailure({ operation }));
  });
  return { isBusy, run, retry: failure && (() => run(failure.operation)) };
}
