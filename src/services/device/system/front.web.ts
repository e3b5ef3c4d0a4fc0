import { createStore, type ReadOnlyStore } from '@/services/createStore';

const times = createStore(0);
// Also without having been hidden: another page's window may have lain over it.
addEventListener('focus', (event) => event.target === window && times.set((count) => count + 1));

export const timesInFront: ReadOnlyStore<number> = times;
