import { AccessibilityInfo } from 'react-native';
import { createStore, useStore } from '@/services/createStore';
import { onForegroundChange } from '@/services/device/system/foreground';

const reduceMotion = createStore(false);

/** Counts requests and events, so that a late response doesn't overwrite a newer value. */
let generation = 0;

function ask() {
  const asked = ++generation;
  AccessibilityInfo.isReduceMotionEnabled().then(
    (isReduced) => asked === generation && reduceMotion.set(isReduced),
    () => {},
  );
}

// Requested when this file is loaded, so that the response is there before the first animation.
ask();
// The user changes the setting in another app, and there may be no event for that.
onForegroundChange((isActive) => isActive && ask());
AccessibilityInfo.addEventListener('reduceMotionChanged', (isReduced) => {
  generation++;
  reduceMotion.set(isReduced);
});

/** Whether the user has asked the system for reduced motion. */
export const useReduceMotion = () => useStore(reduceMotion);
