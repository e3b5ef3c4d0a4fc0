import { useRef, useState } from 'react';

/**
 * Runs a task that the user starts, one at a time: further presses count for nothing until it ends.
 * The task tells the user of its own failure.
 */
export function useSingleFlight<Values extends unknown[]>(task: (...values: Values) => Promise<unknown>) {
  const [isRunning, setRunning] = useState(false);
  // Two quick presses come before the next drawing.
  const hasStarted = useRef(false);

  const run = (...values: Values) => {
    if (hasStarted.current) return;
    hasStarted.current = true;
    setRunning(true);
    // Within a promise, so that a task that throws at once ends as well.
    new Promise((resolve) => resolve(task(...values))).finally(() => {
      hasStarted.current = false;
      setRunning(false);
    });
  };
  return [isRunning, run] as const;
}
