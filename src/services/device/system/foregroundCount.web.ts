import { createStore, type ReadOnlyStore } from '@/services/createStore';

const counter = createStore(0);
// Also counts when the page wasn't hidden, because another window may have covered it.
addEventListener('focus', (event) => event.target === window && counter.set((count) => count + 1));

export const foregroundCount: ReadOnlyStore<number> = counter;
