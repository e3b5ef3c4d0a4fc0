import { useEffect, useEffectEvent } from 'react';
import { createEmitter } from './createEmitter';
import { createStore, type Store, useStore } from './createStore';
import { hasNewerBuild, onLineBack } from './device/network/hostedCode';
import { singleFlight } from './singleFlight';

const FIRST_PAUSE_MS = 1000;
const LONGEST_PAUSE_MS = 60_000;

/** Whether the host has a newer build than this page runs. What the page hasn't fetched may then be gone for good. */
export const isOutdated = createStore(false);
/** Tells that something was asked for in vain for that reason, outside the tree of components. */
export const missedByOutdated = createEmitter();

type Code<Module> =
  { status: 'absent' } | { status: 'here'; module: Module } | { status: 'broken'; error: unknown };

export type LazyModule<Module> = {
  code: Store<Code<Module>>;
  /** Fails when the code can't be fetched; a later call tries again. */
  load: () => Promise<Module>;
  /** The same for who shows by itself that the page is outdated. */
  fetchCode: () => Promise<Module>;
  /** Fetches it ahead of its use, which is then the one to care about a failure. */
  preload: () => void;
};

const lookForNewerBuild = singleFlight(async () => {
  if (!isOutdated.snapshot()) isOutdated.set(await hasNewerBuild());
});

/** The bundler's name for code that didn't arrive. Any other error is the code's own, and would only repeat. */
const didNotArrive = (error: unknown) => error instanceof Error && error.name === 'AsyncRequireError';

/** Code that browsers fetch, and phones run, only when it is needed: `lazyModule(() => import('./engine'))`. */
export function lazyModule<Module>(importModule: () => Promise<Module>): LazyModule<Module> {
  const code = createStore<Code<Module>>({ status: 'absent' });
  let loading: Promise<Module> | undefined;

  const fetchCode = () => {
    // Phones run the code within the call, and throw from there.
    loading ??= new Promise<Module>((resolve) => resolve(importModule())).then(
      (module) => {
        code.set({ status: 'here', module });
        return module;
      },
      async (error: unknown) => {
        if (didNotArrive(error)) {
          await lookForNewerBuild();
          loading = undefined;
        } else code.set({ status: 'broken', error });
        throw error;
      },
    );
    return loading;
  };
  const load = () =>
    fetchCode().catch((error) => {
      if (didNotArrive(error) && isOutdated.snapshot()) missedByOutdated.emit();
      throw error;
    });
  return { code, load, fetchCode, preload: () => void fetchCode().catch(() => {}) };
}

type Need = {
  isNeeded?: boolean;
  /** Each time that it didn't arrive. */
  onFailure?: () => void;
};

/** Null until the module is there. While it is needed, it is asked for until the network lets it through. */
export function useLazyModule<Module>(
  { code, fetchCode }: LazyModule<Module>,
  { isNeeded = true, onFailure }: Need = {},
) {
  const current = useStore(code);
  const isAwaited = isNeeded && current.status === 'absent';
  const fail = useEffectEvent(() => onFailure?.());
  useEffect(() => (isAwaited ? keepAsking(fetchCode, () => fail()) : undefined), [isAwaited, fetchCode]);

  if (current.status === 'broken' && isNeeded) throw current.error;
  return current.status === 'here' ? current.module : null;
}

/** Returns the way to stop. */
function keepAsking(fetchCode: () => Promise<unknown>, onFailure: () => void) {
  let isWanted = true;
  let pause = FIRST_PAUSE_MS;
  let timer: ReturnType<typeof setTimeout> | undefined;
  const ask = () => {
    clearTimeout(timer);
    fetchCode().catch(() => {
      if (!isWanted) return;
      clearTimeout(timer);
      timer = setTimeout(ask, pause);
      pause = Math.min(pause * 2, LONGEST_PAUSE_MS);
      onFailure();
    });
  };
  ask();
  const stopListening = onLineBack(ask);
  return () => {
    isWanted = false;
    clearTimeout(timer);
    stopListening();
  };
}
