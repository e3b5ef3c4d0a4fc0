import { type ComponentType, lazy } from 'react';

const PAUSE_MS = 1000;

/**
 * A part of the screen that is fetched when it is first drawn, or before by `preload`. It is asked
 * for until the network lets it through: React's own `lazy` would remember the first failure.
 */
export function lazyPart<Props>(load: () => Promise<ComponentType<Props>>) {
  const loadPatiently = (): Promise<{ default: ComponentType<Props> }> =>
    load().then(
      (component) => ({ default: component }),
      () => new Promise((resolve) => setTimeout(() => resolve(loadPatiently()), PAUSE_MS)),
    );
  return Object.assign(lazy(loadPatiently), { preload: loadPatiently });
}
