import { createStore } from '@/services/createStore';

/**
 * Whether a meeting is being recorded, by any user. This is separate from the recordings, whose code is loaded later.
 */
export const microphoneStore = createStore(false);
