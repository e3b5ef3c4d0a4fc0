import { AccessibilityInfo } from 'react-native';
import { createStore, useStore } from '@/services/createStore';

const reduceMotion = createStore(false);

// Asked when the code loads, so that the answer is there before the first animation starts.
AccessibilityInfo.isReduceMotionEnabled().then(reduceMotion.set, () => {});
AccessibilityInfo.addEventListener('reduceMotionChanged', reduceMotion.set);

/** Whether the system asks for reduced motion. */
export const useReduceMotion = () => useStore(reduceMotion);
