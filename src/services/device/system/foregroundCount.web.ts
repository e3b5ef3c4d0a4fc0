import { createStore, type ReadOnlyStore } from '@/services/createStore';

const counter = createStore(0);
// Another window may have covered the page without hiding it.
addEventListener('focus', (event) => event.target === window && counter.set((count) => count + 1));

export const foregroundCount: ReadOnlyStore<number> = counter;
