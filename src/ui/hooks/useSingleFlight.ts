import { useRef, useState } from 'react';

/** Runs a task that the user starts, one at a time: further presses count for nothing until it ends. */
export function useSingleFlight(task: () => Promise<unknown>) {
  const [isRunning, setRunning] = useState(false);
  // Two quick presses come before the next drawing.
  const hasStarted = useRef(false);

  const run = () => {
    if (hasStarted.current) return;
    hasStarted.current = true;
    setRunning(true);
    task().finally(() => {
      hasStarted.current = false;
      setRunning(false);
    });
  };
  return [isRunning, run] as const;
}
