type OperationStatus = 'success' | 'error' | 'cancelled';

/**
 * Starts timing an operation, such as "startup.fonts". Call the returned function when it ends. Browsers' developer
 * tools show the last timing of each name.
 */
export function startTiming(name: string, attributes: Record<string, string> = {}) {
  const start = performance.now();
  let hasEnded = false;

  return (status: OperationStatus) => {
    if (hasEnded) return;
    hasEnded = true;
    performance.clearMeasures?.(name);
    performance.measure?.(name, { start, detail: { ...attributes, status } });
  };
}
