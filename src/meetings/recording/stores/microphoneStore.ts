import { createStore } from '@/services/createStore';

/** Whether a meeting is being recorded, by any user. Separate from `recordings`, whose code is loaded later. */
export const microphoneStore = createStore(false);
