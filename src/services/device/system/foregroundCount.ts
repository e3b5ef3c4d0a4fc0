/*
 * Counts each change to the active state, starting from 0 when this module loads.
 */
import { createStore, type ReadOnlyStore } from '@/services/createStore';
import { onForegroundChange } from './foreground';

const counter = createStore(0);
onForegroundChange((isActive) => isActive && counter.set((count) => count + 1));

export const foregroundCount: ReadOnlyStore<number> = counter;
