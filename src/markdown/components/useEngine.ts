import { useEffect } from 'react';
import { createStore, type Store, useStore } from '@/services/createStore';

/** A large module that is loaded when it's first needed. */
type Engine<Module> = { module: Store<Module | null>; load: () => void };

export function createEngine<Module extends object>(importModule: () => Promise<Module>): Engine<Module> {
  const module = createStore<Module | null>(null);
  let isLoading = false;

  async function load() {
    if (isLoading || module.snapshot()) return;
    isLoading = true;
    try {
      module.set(await importModule());
    } catch (error) {
      // Offline, say. Whoever needs it next tries again.
      console.warn('A part of the app could not be loaded:', error);
    }
    isLoading = false;
  }
  return { module, load };
}

/** Nothing until it's there. */
export function useEngine<Module>({ module, load }: Engine<Module>, isNeeded = true) {
  const loaded = useStore(module);
  useEffect(() => {
    if (isNeeded) load();
  }, [isNeeded, load]);
  return loaded;
}
