import { createStore } from '@/services/createStore';
import { createReplyEnd } from './replyEnd';
import type { ListView } from './rowWindow';

/** In points from the end: who scrolls down so near gets to see what comes; the button shows and hides. */
const NEAR_END = 150;
const BUTTON_BEYOND = 300;
const BUTTON_UNTIL = 100;

/** A finger that rests or lets go slips so far. */
const SLIP = 6;

/** Zoomed browsers and phones stop so near to where they were sent. */
const ROUNDED_BY = 2;

/** What the user presses in the list may unfold: by then it has begun, and has ended so long after. */
const UNFOLDS_WITHIN_MS = 2000;
const UNFOLDS_FOR_MS = 300;

type Scrolled = { toStart: number; height: number; contentHeight: number };

/**
 * Whether a conversation's list stays at its end while that grows: from its start, from a send and from the
 * button on, until the user scrolls up, reads older messages or unfolds something.
 */
export function createListEnd() {
  const showsButton = createStore(false);
  const reply = createReplyEnd();
  let view: ListView = { toStart: 0, toEnd: 0, height: 0 };
  let contentHeight = 0;
  let isFollowing = true;
  /** How far the user has moved the list since that was decided, however often it has followed its end since. */
  let movedBy = 0;
  let unfoldsUntil = 0;

  function measure(toStart: number, height: number) {
    const toEnd = contentHeight - height - toStart;
    view = { toStart, toEnd, height };
    if (toEnd < BUTTON_UNTIL) showsButton.set(false);
    // Below an ended reply that begins at the top, there may be more.
    else if (toEnd > BUTTON_BEYOND && (!isFollowing || reply.hasSettled())) showsButton.set(true);
  }

  return {
    showsButton,
    reply,
    getView: () => view,
    isFollowing: () => isFollowing,
    /** All that is drawn fits on the screen: nothing scrolls. */
    hasRoom: () => contentHeight > 0 && contentHeight <= view.height,

    scrolled({ toStart, height, contentHeight: total }: Scrolled) {
      const toEnd = total - height - toStart;
      // Another height of the window or shorter content moves the list, and not the user.
      const isPushed = height !== view.height || total < contentHeight;
      // Counted each time the end is followed, this would add up to a scroll over a long reply.
      const isRounded = view.toEnd === 0 && Math.abs(toStart - view.toStart) < ROUNDED_BY;
      if (!isPushed && !isRounded) movedBy += toStart - view.toStart;
      if (toEnd <= 1 || (movedBy > SLIP && toEnd < NEAR_END)) isFollowing = true;
      else if (movedBy < -SLIP) isFollowing = false;
      if (Math.abs(movedBy) > SLIP) movedBy = 0;
      contentHeight = total;
      measure(toStart, height);
    },

    // For `useHeldPlace`. What was pressed stays where it is, and not the reply.
    place: reply.place,
    holdsOn: () => reply.isSettling() && Date.now() >= unfoldsUntil,
    moved(by: number) {
      view = { ...view, toStart: view.toStart + by, toEnd: view.toEnd - by };
    },

    /** Tells whether the list is to scroll to its end now. */
    laidOut({ height = view.height, contentHeight: total = contentHeight, isHeld = false }) {
      const hasGrown = total > contentHeight;
      // The keyboard comes, or goes.
      const isOnlyResized = total === contentHeight && view.toEnd <= 1;
      contentHeight = total;
      const isUnfolding = hasGrown && Date.now() < unfoldsUntil;
      if (isUnfolding) {
        unfoldsUntil = Math.min(unfoldsUntil, Date.now() + UNFOLDS_FOR_MS);
        if (total - height - view.toStart > NEAR_END) isFollowing = false;
      }
      const isAtEnd = isFollowing && !isUnfolding && !isHeld;
      const waits = isAtEnd && reply.hasEnded() && !isOnlyResized;
      if (waits) reply.settle();
      const follows = isAtEnd && !waits;
      // The event that tells of it may come after the user has scrolled up.
      measure(follows ? Math.max(0, total - height) : view.toStart, height);
      return follows;
    },

    /** A press within the list. */
    pressed() {
      unfoldsUntil = Date.now() + UNFOLDS_WITHIN_MS;
    },

    /** Nothing moves any more, and no scroll event tells of it. */
    cameToRest: () => measure(view.toStart, view.height),

    follow() {
      isFollowing = true;
      unfoldsUntil = 0;
      showsButton.set(false);
    },

    letGo() {
      isFollowing = false;
    },
  };
}
