import { useEffect, useEffectEvent } from 'react';
import type { UseWheelPinch } from './wheelPinch.types';

const END_AFTER_MS = 200;
/** Limits the zoom of one event: a trackpad reports a few units at a time, a mouse wheel a hundred. */
const MAX_DELTA = 16;

/** Most browsers report a pinch on the trackpad as wheel events with Ctrl. */
export const useWheelPinch: UseWheelPinch = (target, pinch) => {
  const onPinch = useEffectEvent((factor: number) => pinch.onPinch(factor));
  const onEnd = useEffectEvent(() => pinch.onEnd());

  useEffect(() => {
    const element = target.current;
    if (!(element instanceof HTMLElement)) return;
    let zoomSinceStart = 1;
    let endTimer: ReturnType<typeof setTimeout> | undefined;

    const onWheel = (event: WheelEvent) => {
      // On a Mac, a sideways two-finger swipe would make the browser go back.
      event.preventDefault();
      if (!event.ctrlKey) return;
      // 80 units zoom by a factor of 2.7.
      zoomSinceStart *= Math.exp(-Math.max(-MAX_DELTA, Math.min(event.deltaY, MAX_DELTA)) / 80);
      onPinch(zoomSinceStart);

      clearTimeout(endTimer);
      endTimer = setTimeout(() => {
        zoomSinceStart = 1;
        onEnd();
      }, END_AFTER_MS);
    };

    // A passive listener couldn't keep the browser from zooming the page.
    element.addEventListener('wheel', onWheel, { passive: false });
    return () => {
      clearTimeout(endTimer);
      element.removeEventListener('wheel', onWheel);
    };
  }, [target]);
};
