import { type LiveActivityContent, liveActivityBridge } from '../device/system/liveActivityBridge';
import { type LiveActivityTarget, PAUSED_KINDS } from './activityKinds';
import { createLiveActivity } from './createLiveActivity';

export type { LiveActivityContent };

/**
 * Shows long work on the lock screen, with one activity of each kind. Does nothing for `PAUSED_KINDS`, and on devices
 * without live activities.
 */
export const liveActivity = createLiveActivity(PAUSED_KINDS);

/**
 * Shows that the "harness" is writing a reply, unless that kind is in `PAUSED_KINDS`. The "island" is where an unlocked
 * iPhone shows live activities.
 */
export const beginChatResponseIsland = (target: LiveActivityTarget, content: LiveActivityContent) =>
  liveActivity.begin('harness', target, content);

export function finishChatResponseIsland() {
  liveActivity.finish('harness');
  liveActivity.finish('aiResponding');
}

/** Calls the handler when a button on a live activity is pressed, such as "stop_recording". */
export function registerLiveActivityActionHandler(action: string, handler: () => void): () => void {
  const subscription = liveActivityBridge.addActionListener((press) => {
    if (press.action === action) handler();
  });
  return () => subscription.remove();
}
