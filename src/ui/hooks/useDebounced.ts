import { useEffect, useState } from 'react';

/**
 * Returns the value once it hasn't changed for `pauseMs`. Use it for example to search for what is typed in a field.
 */
export function useDebounced<Value>(value: Value, pauseMs: number): Value {
  const [settled, setSettled] = useState(value);
  useEffect(() => {
    const timer = setTimeout(() => setSettled(value), pauseMs);
    return () => clearTimeout(timer);
  }, [value, pauseMs]);
  return settled;
}
