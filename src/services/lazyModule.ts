import { useEffect, useEffectEvent } from 'react';
import { createEmitter } from './createEmitter';
import { createStore, type Store, useStore } from './createStore';
import { hasNewerBuild, onNetworkBack } from './device/network/hostedCode';
import { singleFlight } from './singleFlight';

const FIRST_PAUSE_MS = 1000;
const LONGEST_PAUSE_MS = 60_000;

/**
 * True once a download has failed and the host has a newer build, which may no longer have the code that this page
 * needs.
 */
export const isOutdated = createStore(false);
/** Emits when `load` fails because this page is outdated. */
export const outdatedLoadFailures = createEmitter();

type LoadState<Module> =
  { status: 'absent' } | { status: 'loaded'; module: Module } | { status: 'broken'; error: unknown };

export type LazyModule<Module> = {
  state: Store<LoadState<Module>>;
  /** Rejects if the code can't be loaded. A later call retries a failed download. */
  load: () => Promise<Module>;
  /** Like `load`, but doesn't emit `outdatedLoadFailures`. */
  loadQuietly: () => Promise<Module>;
  /** Ignores errors, as the actual use reports them. */
  preload: () => void;
};

const lookForNewerBuild = singleFlight(async () => {
  if (!isOutdated.snapshot()) isOutdated.set(await hasNewerBuild());
});

/** The bundler gives this name to the error of a failed download. */
const isDownloadError = (error: unknown) => error instanceof Error && error.name === 'AsyncRequireError';

/**
 * Code that is loaded only when it is needed: `lazyModule(() => import('./engine'))`. On phones, the app contains it,
 * but runs it only then.
 */
export function lazyModule<Module>(importModule: () => Promise<Module>): LazyModule<Module> {
  const state = createStore<LoadState<Module>>({ status: 'absent' });
  let loading: Promise<Module> | undefined;

  const loadQuietly = () => {
    // On phones, `import` runs the code at once and may throw, which this promise turns into a rejection.
    loading ??= new Promise<Module>((resolve) => resolve(importModule())).then(
      (module) => {
        state.set({ status: 'loaded', module });
        return module;
      },
      async (error: unknown) => {
        if (isDownloadError(error)) {
          await lookForNewerBuild();
          loading = undefined;
          // Any other error comes from the code itself, so nothing tries again.
        } else state.set({ status: 'broken', error });
        throw error;
      },
    );
    return loading;
  };
  const load = () =>
    loadQuietly().catch((error) => {
      if (isDownloadError(error) && isOutdated.snapshot()) outdatedLoadFailures.emit();
      throw error;
    });
  return { state, load, loadQuietly, preload: () => void loadQuietly().catch(() => {}) };
}

type LazyOptions = {
  isNeeded?: boolean;
  onFailure?: () => void;
};

/** Returns the module, or null until it is loaded. Retries a failed download while the module is needed. */
export function useLazyModule<Module>(
  { state, loadQuietly }: LazyModule<Module>,
  { isNeeded = true, onFailure }: LazyOptions = {},
) {
  const current = useStore(state);
  const mustLoad = isNeeded && current.status === 'absent';
  const reportFailure = useEffectEvent(() => onFailure?.());
  useEffect(
    () => (mustLoad ? retryUntilLoaded(loadQuietly, () => reportFailure()) : undefined),
    [mustLoad, loadQuietly],
  );

  if (current.status === 'broken' && isNeeded) throw current.error;
  return current.status === 'loaded' ? current.module : null;
}

/** Retries after ever longer pauses, and when the connection is back. */
function retryUntilLoaded(loadQuietly: () => Promise<unknown>, onFailure: () => void) {
  let isRunning = true;
  let pause = FIRST_PAUSE_MS;
  let timer: ReturnType<typeof setTimeout> | undefined;
  const tryToLoad = () => {
    clearTimeout(timer);
    loadQuietly().catch(() => {
      if (!isRunning) return;
      clearTimeout(timer);
      timer = setTimeout(tryToLoad, pause);
      pause = Math.min(pause * 2, LONGEST_PAUSE_MS);
      onFailure();
    });
  };
  tryToLoad();
  const stopListening = onNetworkBack(tryToLoad);
  return () => {
    isRunning = false;
    clearTimeout(timer);
    stopListening();
  };
}
