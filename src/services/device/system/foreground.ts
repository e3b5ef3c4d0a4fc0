import { AppState, type AppStateStatus } from 'react-native';

export const isInForeground = () => AppState.currentState === 'active';

/** Calls `listener` at every change. Returns a function that removes it. */
export function onForegroundChange(listener: (active: boolean, state: AppStateStatus) => void): () => void {
  const subscription = AppState.addEventListener('change', (state) => listener(state === 'active', state));
  return () => subscription.remove();
}
