import { useEffect, useEffectEvent } from 'react';
import { hasMouse } from './focusOnDesktop';
import type { UseWheelPinch } from './wheelPinch.types';

const END_AFTER_MS = 200;
/** Limits the zoom of one event: a trackpad reports a few units at a time, a mouse wheel a hundred. */
const MAX_DELTA = 16;

/** Most browsers report a pinch on the trackpad as wheel events with Ctrl, and Safari as gesture events. */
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

    const onGesture = (event: Event & { scale?: number }) => {
      event.preventDefault();
      if (event.type === 'gestureend') onEnd();
      else onPinch(event.scale ?? 1);
    };

    const listening = new AbortController();
    // A passive listener couldn't keep the browser from zooming the page.
    const options = { passive: false, signal: listening.signal };
    element.addEventListener('wheel', onWheel, options);
    // On iPhones, these events are fingers on the screen, which gesture-handler recognises.
    if (hasMouse())
      for (const type of ['gesturestart', 'gesturechange', 'gestureend'])
        element.addEventListener(type, onGesture, options);
    return () => {
      clearTimeout(endTimer);
      listening.abort();
    };
  }, [target]);
};
