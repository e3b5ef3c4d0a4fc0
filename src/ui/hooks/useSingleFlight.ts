import { useRef, useState } from 'react';

/** Runs one task at a time: further presses do nothing until it has ended. The task must tell the user if it fails. */
export function useSingleFlight<Values extends unknown[]>(task: (...values: Values) => Promise<unknown>) {
  const [isRunning, setRunning] = useState(false);
  // A ref, because two quick presses can come before the next render.
  const hasStarted = useRef(false);

  const run = (...values: Values) => {
    if (hasStarted.current) return;
    hasStarted.current = true;
    setRunning(true);
    // In a promise, so that `finally` also runs if the task throws immediately.
    new Promise((resolve) => resolve(task(...values))).finally(() => {
      hasStarted.current = false;
      setRunning(false);
    });
  };
  return [isRunning, run] as const;
}
