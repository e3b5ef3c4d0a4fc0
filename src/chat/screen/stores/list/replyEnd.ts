import { createEmitter } from '@/services/createEmitter';
import type { Holding } from '@/services/device/screen/heldPlace.types';

/** As soon as nothing has changed for so long, all is there. */
const SETTLED_AFTER_MS = 400;

/** A reply that begins so little above the screen still has its first line there. */
const FIRST_LINE = 24;

/**
 * As a reply ends, the steps above it fold, and below it come sources, a note, buttons and suggestions, one after
 * the other. Its words stay where they are until that has settled, and then move once.
 */
export function createReplyEnd() {
  /** Where the words of the last reply begin. */
  const place: Holding['place'] = { current: null };
  const settled = createEmitter();
  let shown = { count: 0, isWriting: false };
  let hasEnded = false;
  let timer: ReturnType<typeof setTimeout> | undefined;

  function stop() {
    clearTimeout(timer);
    timer = undefined;
  }

  function settle() {
    stop();
    timer = setTimeout(() => {
      timer = undefined;
      settled.emit();
    }, SETTLED_AFTER_MS);
  }

  return {
    place,
    settled,
    settle,
    isSettling: () => timer !== undefined,
    hasSettled: () => hasEnded && timer === undefined,
    /** From then on, until there is another message. */
    hasEnded: () => hasEnded,

    /** How many messages the list shows, and whether one of them is being written. */
    showing(count: number, isWriting: boolean) {
      const endsNow = shown.isWriting && !isWriting && count === shown.count;
      if (endsNow) settle();
      else if (isWriting || count !== shown.count) stop();
      hasEnded = endsNow || (hasEnded && !isWriting && count === shown.count);
      shown = { count, isWriting };
    },
  };
}

/** How far to scroll towards the end, if the reply's words begin so far below the top: their beginning stays in view. */
export const wayToEnd = (toEnd: number, startsBelowTop: number) =>
  startsBelowTop < -FIRST_LINE ? toEnd : Math.max(0, Math.min(toEnd, startsBelowTop));
