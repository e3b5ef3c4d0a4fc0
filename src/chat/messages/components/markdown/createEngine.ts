import { useEffect } from 'react';
import { createStore, useStore } from '@/services/createStore';

/** A hook for a large module: loads it when it's first needed, and gives it to all as soon as it's there. */
export function createEngine<Engine extends object>(load: () => Promise<Engine>) {
  const engine = createStore<Engine | null>(null);
  let loading: Promise<void> | null = null;

  const start = () => {
    loading ??= load().then(engine.set, (error) => {
      // Offline, say. Whoever needs it next tries again.
      loading = null;
      console.warn('Could not load a part of the app:', error);
    });
  };

  return function useEngine(isNeeded = true): Engine | null {
    const loaded = useStore(engine);
    useEffect(() => {
      if (isNeeded) start();
    }, [isNeeded]);
    return loaded;
  };
}
