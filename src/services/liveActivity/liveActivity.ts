import { type LiveActivityContent, liveActivityBridge } from '../device/system/liveActivityBridge';
import { type LiveActivityTarget, PAUSED_KINDS } from './activityKinds';
import { createLiveActivity } from './createLiveActivity';

export type { LiveActivityContent };

/**
 * Shows long work on the lock screen, with one activity of each kind. Does nothing for kinds that are switched off
 * (`PAUSED_KINDS`), and where the device can't do this.
 */
export const liveActivity = createLiveActivity(PAUSED_KINDS);

/**
 * Shows that a reply is being written, which is the work of the "harness". The "island" is where an iPhone shows live
 * activities while it is unlocked.
 */
export const beginChatResponseIsland = (target: LiveActivityTarget, content: LiveActivityContent) =>
  liveActivity.begin('harness', target, content);

export function finishChatResponseIsland() {
  liveActivity.finish('harness');
  liveActivity.finish('aiResponding');
}

/**
 * Calls the handler when a button on a live activity is pressed, such as "stop_recording". Returns a function that ends
 * this.
 */
export function registerLiveActivityActionHandler(action: string, handler: () => void): () => void {
  const subscription = liveActivityBridge.addActionListener((press) => {
    if (press.action === action) handler();
  });
  return () => subscription.remove();
}
