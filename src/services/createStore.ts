import { useSyncExternalStore } from 'react';

/** A small value shared outside React: read it with `snapshot`, replace it with `set`. */
export type Store<T> = {
  snapshot: () => T;
  /** Listeners aren't called if the next value is the same as the current one. */
  set: (next: T | ((current: T) => T)) => void;
  subscribe: (listener: () => void) => () => void;
};

export type ReadOnlyStore<T> = Omit<Store<T>, 'set'>;

export function createStore<T>(initial: T): Store<T> {
  let value = initial;
  const listeners = new Set<() => void>();

  return {
    snapshot: () => value,
    set(next) {
      const newValue = typeof next === 'function' ? (next as (current: T) => T)(value) : next;
      if (Object.is(newValue, value)) return;
      value = newValue;
      for (const listener of [...listeners]) listener();
    },
    subscribe(listener) {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
  };
}

export function useStore<T>(store: ReadOnlyStore<T>): T;
export function useStore<T, Part>(store: ReadOnlyStore<T>, select: (value: T) => Part): Part;
/**
 * Renders the caller again when the selected value changes. `select` must return the same object until something has
 * changed.
 */
export function useStore<T, Part>(store: ReadOnlyStore<T>, select?: (value: T) => Part) {
  const read = () => (select ? select(store.snapshot()) : store.snapshot());
  return useSyncExternalStore<T | Part>(store.subscribe, read, read);
}
