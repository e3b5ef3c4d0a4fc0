import { createStore, type ReadOnlyStore } from '@/services/createStore';

const counter = createStore(0);
// Counts each time that the page gets the focus, even if it wasn't hidden: another window may have covered it.
addEventListener('focus', (event) => event.target === window && counter.set((count) => count + 1));

export const foregroundCount: ReadOnlyStore<number> = counter;
