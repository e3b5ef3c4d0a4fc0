import { createStore } from '@/services/createStore';
import type { LiveVoiceController } from './liveVoice';

/** The call to which the microphone belongs, whichever screen is open. */
export const runningCall = createStore<LiveVoiceController | null>(null);

/** The controller of the chat that is the screen on top, if one is: there its call is within reach. */
export const callAtHand = createStore<LiveVoiceController | null>(null);

/** The key of the tabs in which each call's chat screen stands. */
export const tabsOfCall = new WeakMap<LiveVoiceController, string>();
