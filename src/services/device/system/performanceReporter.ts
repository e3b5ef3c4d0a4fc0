type OperationStatus = 'success' | 'error' | 'cancelled';

/**
 * Starts timing an operation, such as "startup.fonts". Call the returned function when it ends; only the first call
 * counts.
 *
 * Browsers' developer tools show the timings. Of each name, only the last one is kept, because they would pile up
 * otherwise.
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
