type OperationStatus = 'success' | 'error' | 'cancelled';

/**
 * Starts timing an operation, which is named by area and step, such as "startup.fonts". Call the returned function when
 * the operation ends; only the first call counts. Developer tools show the timings. `performance.getEntriesByName` only
 * returns the last one of each name, because they would pile up otherwise.
 */
export function startOperation(name: string, attributes: Record<string, string> = {}) {
  const start = performance.now();
  let hasEnded = false;

  return (status: OperationStatus) => {
    if (hasEnded) return;
    hasEnded = true;
    performance.clearMeasures?.(name);
    performance.measure?.(name, { start, detail: { ...attributes, status } });
  };
}
