import { createStore } from '@/services/createStore';

/** Somebody's meeting is being recorded. It stands apart from the recordings, whose code comes later. */
export const microphoneStore = createStore(false);
