import { activateKeepAwakeAsync, deactivateKeepAwake } from 'expo-keep-awake';

const warn = (error: unknown) => console.warn('[keepAwake] The system refused:', error);

/** Keeps the screen on until the returned function is called. Never throws. */
export function holdWakeLock(tag: string): () => void {
  activateKeepAwakeAsync(tag).catch(warn);
  return () => void deactivateKeepAwake(tag).catch(warn);
}
