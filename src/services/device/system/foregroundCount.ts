import { createStore, type ReadOnlyStore } from '@/services/createStore';
import { onForegroundChange } from './foreground';

const counter = createStore(0);
onForegroundChange((isActive) => isActive && counter.set((count) => count + 1));

/** How often the app has come to the foreground. */
export const foregroundCount: ReadOnlyStore<number> = counter;
