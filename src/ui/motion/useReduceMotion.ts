import { AccessibilityInfo } from 'react-native';
import { createStore, useStore } from '@/services/createStore';
import { onForegroundChange } from '@/services/device/system/foreground';

const reduceMotion = createStore(false);

/** Counts questions and events, so that a late answer overwrites nothing newer. */
let generation = 0;

function ask() {
  const asked = ++generation;
  AccessibilityInfo.isReduceMotionEnabled().then(
    (isReduced) => asked === generation && reduceMotion.set(isReduced),
    () => {},
  );
}

// Asked when the code loads, so that the answer is there before the first animation starts.
ask();
// The setting is changed in another app, and no event need tell of it.
onForegroundChange((isActive) => isActive && ask());
AccessibilityInfo.addEventListener('reduceMotionChanged', (isReduced) => {
  generation++;
  reduceMotion.set(isReduced);
});

/** Whether the system asks for reduced motion. */
export const useReduceMotion = () => useStore(reduceMotion);
