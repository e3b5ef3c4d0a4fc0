import type { Store } from './createStore';

type Source = { subscribe: (listener: () => void) => () => void };

export type Stop = () => void;

export const stopAll =
  (stops: Stop[]): Stop =>
  () => {
    for (const stop of stops) stop();
  };

/** Calls `react` now, and after each change of a source. */
export function watch(sources: Source[], react: () => void): Stop {
  const stop = stopAll(sources.map((source) => source.subscribe(() => react())));
  react();
  return stop;
}

/**
 * Like React's `useEffect`: runs the effect now and whenever `read` returns another value. The effect's clean-up runs
 * before its next run, and at the end.
 */
export function watchValue<Value>(
  sources: Source[],
  read: () => Value,
  // biome-ignore lint/suspicious/noConfusingVoidType: most effects have nothing to clean up.
  effect: (value: Value) => Stop | void,
): Stop {
  let run: { value: Value; cleanUp?: Stop } | undefined;

  const stop = watch(sources, () => {
    const value = read();
    if (run && Object.is(run.value, value)) return;
    const before = run;
    const current: NonNullable<typeof run> = { value };
    run = current;
    before?.cleanUp?.();
    current.cleanUp = effect(value) ?? undefined;
    // The effect itself has changed the value, which started a newer run before it returned its clean-up.
    if (run !== current) current.cleanUp?.();
  });

  return () => {
    stop();
    run?.cleanUp?.();
  };
}

/** Changes some fields of a store's record, if they have other values. */
export function patch<State extends object>(store: Store<State>, changes: NoInfer<Partial<State>>) {
  const current = store.snapshot();
  for (const field in changes) {
    if (!Object.is(changes[field], current[field])) return store.set({ ...current, ...changes });
  }
}

/** `read` must return the same object as long as nothing has changed. */
export function derivedStore<Value>(
  sources: Source[],
  read: () => Value,
  write: (value: Value) => void,
): Store<Value> {
  return {
    snapshot: read,
    set(next) {
      const value = typeof next === 'function' ? (next as (current: Value) => Value)(read()) : next;
      if (!Object.is(value, read())) write(value);
    },
    subscribe(listener) {
      let lastValue = read();
      return stopAll(
        sources.map(({ subscribe }) =>
          subscribe(() => {
            const value = read();
            if (Object.is(value, lastValue)) return;
            lastValue = value;
            listener();
          }),
        ),
      );
    },
  };
}
