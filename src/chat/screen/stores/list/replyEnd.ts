import { createEmitter } from '@/services/createEmitter';
import type { ScrollAnchor } from '@/services/device/screen/scrollAnchor.types';

/** If nothing has changed for this long, the reply's end is complete. */
const SETTLED_AFTER_MS = 400;

/** If a reply begins at most this far above the screen, its first line counts as visible. */
const FIRST_LINE_TOLERANCE = 24;

/**
 * When a reply ends, the steps above it collapse, and sources, buttons and suggestions appear below it. This waits for
 * that, so that the list scrolls only once.
 */
export function createReplyEnd() {
  /** The last reply's first line, which is kept in place meanwhile. */
  const firstLine: ScrollAnchor['anchorView'] = { current: null };
  const settled = createEmitter();
  let shown = { count: 0, isWriting: false };
  let hasEnded = false;
  let timer: ReturnType<typeof setTimeout> | undefined;

  function stop() {
    clearTimeout(timer);
    timer = undefined;
  }

  function waitUntilSettled() {
    stop();
    timer = setTimeout(() => {
      timer = undefined;
      settled.emit();
    }, SETTLED_AFTER_MS);
  }

  return {
    firstLine,
    settled,
    waitUntilSettled,
    /** Whether a reply's end may still change. */
    isSettling: () => timer !== undefined,
    hasSettled: () => hasEnded && timer === undefined,
    /** True from the end of a reply until the next message. */
    hasEnded: () => hasEnded,

    messagesChanged(count: number, isWriting: boolean) {
      const endsNow = shown.isWriting && !isWriting && count === shown.count;
      if (endsNow) waitUntilSettled();
      else if (isWriting || count !== shown.count) stop();
      hasEnded = endsNow || (hasEnded && !isWriting && count === shown.count);
      shown = { count, isWriting };
    },
  };
}

/**
 * Returns how far to scroll towards the list's end, with the reply's first line still in view. `roomAboveReply` is that
 * line's distance from the top of the screen. If it is above the screen already, the list scrolls to its end.
 */
export const distanceToScroll = (toEnd: number, roomAboveReply: number) =>
  roomAboveReply < -FIRST_LINE_TOLERANCE ? toEnd : Math.max(0, Math.min(toEnd, roomAboveReply));
