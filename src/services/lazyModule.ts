import { useEffect, useEffectEvent } from 'react';
import { createStore, type Store, useStore } from './createStore';

const RETRY_MS = 1000;

type Code<Module> =
  { status: 'absent' } | { status: 'here'; module: Module } | { status: 'broken'; error: unknown };

export type LazyModule<Module> = {
  code: Store<Code<Module>>;
  /** Fails when the code can't be fetched; a later call tries again. */
  load: () => Promise<Module>;
  /** Fetches it ahead of its use, which is then the one to care about a failure. */
  preload: () => void;
};

/** The bundler's name for code that didn't arrive. Any other error is the code's own, and would only repeat. */
const didNotArrive = (error: unknown) => error instanceof Error && error.name === 'AsyncRequireError';

/** Code that browsers fetch, and phones run, only when it is needed: `lazyModule(() => import('./engine'))`. */
export function lazyModule<Module>(importModule: () => Promise<Module>): LazyModule<Module> {
  const code = createStore<Code<Module>>({ status: 'absent' });
  let loading: Promise<Module> | undefined;

  const load = () => {
    // Phones run the code within the call, and throw from there.
    loading ??= new Promise<Module>((resolve) => resolve(importModule())).then(
      (module) => {
        code.set({ status: 'here', module });
        return module;
      },
      (error: unknown) => {
        if (didNotArrive(error)) loading = undefined;
        else code.set({ status: 'broken', error });
        throw error;
      },
    );
    return loading;
  };
  return { code, load, preload: () => void load().catch(() => {}) };
}

type Need = {
  isNeeded?: boolean;
  /** Each time that it didn't arrive. */
  onFailure?: () => void;
};

/** Null until the module is there. While it is needed, it is asked for until the network lets it through. */
export function useLazyModule<Module>(
  { code, load }: LazyModule<Module>,
  { isNeeded = true, onFailure }: Need = {},
) {
  const current = useStore(code);
  const isAwaited = isNeeded && current.status === 'absent';
  const fail = useEffectEvent(() => onFailure?.());
  useEffect(() => (isAwaited ? keepAsking(load, () => fail()) : undefined), [isAwaited, load]);

  if (current.status === 'broken' && isNeeded) throw current.error;
  return current.status === 'here' ? current.module : null;
}

/** Returns the way to stop. */
function keepAsking(load: () => Promise<unknown>, onFailure: () => void) {
  let isWanted = true;
  let timer: ReturnType<typeof setTimeout> | undefined;
  const ask = () => {
    load().catch(() => {
      if (!isWanted) return;
      timer = setTimeout(ask, RETRY_MS);
      onFailure();
    });
  };
  ask();
  return () => {
    isWanted = false;
    clearTimeout(timer);
  };
}
