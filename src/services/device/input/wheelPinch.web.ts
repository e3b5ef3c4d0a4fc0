import { useEffect, useEffectEvent } from 'react';
import type { UseWheelPinch } from './wheelPinch.types';

const PAUSE_THAT_ENDS_MS = 200;
/** Limits the zoom of one event: a trackpad reports a few units at a time, a mouse wheel a hundred. */
const MOST_AT_ONCE = 16;

/** Browsers report a pinch on the trackpad as wheel events with Ctrl. A mouse wheel with Ctrl works too. */
export const useWheelPinch: UseWheelPinch = (target, pinch) => {
  const onPinch = useEffectEvent((factor: number) => pinch.onPinch(factor));
  const onEnd = useEffectEvent(() => pinch.onEnd());

  useEffect(() => {
    const element = target.current;
    if (!(element instanceof HTMLElement)) return;
    let factor = 1;
    let pause: ReturnType<typeof setTimeout> | undefined;

    const turn = (event: WheelEvent) => {
      // Nothing scrolls here, and on a Mac a two-finger swipe to the side would make the browser go back.
      event.preventDefault();
      if (!event.ctrlKey) return;
      factor *= Math.exp(-Math.max(-MOST_AT_ONCE, Math.min(event.deltaY, MOST_AT_ONCE)) / 80);
      onPinch(factor);

      clearTimeout(pause);
      pause = setTimeout(() => {
        factor = 1;
        onEnd();
      }, PAUSE_THAT_ENDS_MS);
    };

    // Only a listener that isn't passive can keep the browser from zooming the whole page.
    element.addEventListener('wheel', turn, { passive: false });
    return () => {
      clearTimeout(pause);
      element.removeEventListener('wheel', turn);
    };
  }, [target]);
};
