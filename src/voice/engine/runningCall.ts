import { createStore } from '@/services/createStore';
import type { LiveVoiceController } from './liveVoice';

/** The call that is using the microphone, on whichever screen the user is. */
export const runningCall = createStore<LiveVoiceController | null>(null);

/** The controller of the chat screen on top, if there is one. Other screens show a bar for a running call. */
export const callOnScreen = createStore<LiveVoiceController | null>(null);

/** For each call, the key of the tab navigator that contains its chat screen. */
export const tabNavigatorKeyOfCall = new WeakMap<LiveVoiceController, string>();
