/** Creates an emitter for events that leave no state behind. A value that changes belongs in a store. */
export function createEmitter<Data extends unknown[] = []>() {
  const listeners = new Set<(...data: Data) => void>();
  return {
    on(listener: (...data: Data) => void): () => void {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
    emit(...data: Data) {
      for (const listener of [...listeners]) listener(...data);
    },
    hasListeners: () => listeners.size > 0,
  };
}
