import { type LiveActivityContent, liveActivityBridge } from '../device/system/liveActivityBridge';
import { type LiveActivityTarget, PAUSED_KINDS } from './activityKinds';
import { createLiveActivity } from './createLiveActivity';

export type { LiveActivityContent };

/** Shows long work on the lock screen, one activity of each kind. Where the device can't, every call does nothing. */
export const liveActivity = createLiveActivity(PAUSED_KINDS);

export const beginChatResponseIsland = (target: LiveActivityTarget, content: LiveActivityContent) =>
  liveActivity.begin('harness', target, content);

export function finishChatResponseIsland() {
  liveActivity.finish('harness');
  liveActivity.finish('aiResponding');
}

/** Hears of one button on an activity, such as "stop_recording", until the returned function is called. */
export function registerLiveActivityActionHandler(action: string, handler: () => void): () => void {
  const subscription = liveActivityBridge.addActionListener((press) => {
    if (press.action === action) handler();
  });
  return () => subscription.remove();
}
