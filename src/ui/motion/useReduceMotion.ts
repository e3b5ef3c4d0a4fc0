import { AccessibilityInfo } from 'react-native';
import { createStore, useStore } from '@/services/createStore';
import { onForegroundChange } from '@/services/device/system/foreground';

const reduceMotion = createStore(false);

/** Counts requests and events, so that a late response doesn't overwrite a newer value. */
let generation = 0;

function readSetting() {
  const request = ++generation;
  AccessibilityInfo.isReduceMotionEnabled().then(
    (isReduced) => request === generation && reduceMotion.set(isReduced),
    () => {},
  );
}

// Requested when this file is loaded, to be there before the first animation.
readSetting();
// The user changes the setting in another app, and there may be no event for that.
onForegroundChange((isActive) => isActive && readSetting());
AccessibilityInfo.addEventListener('reduceMotionChanged', (isReduced) => {
  generation++;
  reduceMotion.set(isReduced);
});

/** Whether the user has asked the system for reduced motion. */
export const useReduceMotion = () => useStore(reduceMotion);
