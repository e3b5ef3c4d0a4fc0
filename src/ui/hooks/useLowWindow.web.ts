import { useSyncExternalStore } from 'react';

// Unlike React Native's dimensions it doesn't change when the keyboard covers a part of the window.
const query = matchMedia('(max-height: 480px)');

function subscribe(onChange: () => void) {
  query.addEventListener('change', onChange);
  return () => query.removeEventListener('change', onChange);
}

export const useLowWindow = () => useSyncExternalStore(subscribe, () => query.matches);
