import { createStore, type ReadOnlyStore } from '@/services/createStore';
import { onForegroundChange } from './foreground';

const times = createStore(0);
onForegroundChange((isActive) => isActive && times.set((count) => count + 1));

/** How often the app has come to the foreground. */
export const foregroundCount: ReadOnlyStore<number> = times;
