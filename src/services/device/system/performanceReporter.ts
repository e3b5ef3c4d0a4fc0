type OperationStatus = 'success' | 'error' | 'cancelled';

/**
 * Starts timing an operation, named by area and step ("startup.fonts"); call what it returns at the
 * end, the first call counts. The timings are the platform's own, so developer tools and
 * `performance.getEntriesByName` show them: the latter only the last of each name, or they would pile up.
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
