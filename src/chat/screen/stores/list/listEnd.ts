import { createStore } from '@/services/createStore';
import { createReplyEnd } from './replyEnd';
import type { ListView } from './rowWindow';

/** In points. The list follows its end again if the user scrolls this near to it. */
const NEAR_END = 150;
/** The button that scrolls to the list's end appears and disappears at these distances from it. */
const SHOW_BUTTON_BEYOND = 300;
const HIDE_BUTTON_WITHIN = 100;

/** A finger may move the list this far without meaning to scroll. */
const TOUCH_TOLERANCE = 6;

/** Zoomed browsers and phones may stop this far from where they were told to scroll. */
const ROUNDING_ERROR = 2;

/** How long after a press something may begin to expand, and how long that takes. */
const EXPANDS_WITHIN_MS = 2000;
const EXPANDS_FOR_MS = 300;

type Scrolled = { toStart: number; height: number; contentHeight: number };

/**
 * Decides whether a conversation's list follows its end while it grows: at first, after a send, a press of the button
 * or a scroll back to the end, until the user scrolls up, loads older messages or expands something. A reply has
 * "settled" when the sources and buttons below it have appeared.
 */
export function createListEnd() {
  const showsButton = createStore(false);
  const reply = createReplyEnd();
  let view: ListView = { toStart: 0, toEnd: 0, height: 0 };
  let contentHeight = 0;
  let isFollowing = true;
  /** How far the user, not the app, has scrolled since `isFollowing` was last decided. */
  let movedBy = 0;
  /** Until when an expansion may begin. Once it has begun: until when it lasts. */
  let expandsUntil = 0;

  function measure(toStart: number, height: number) {
    const toEnd = contentHeight - height - toStart;
    view = { toStart, toEnd, height };
    if (toEnd < HIDE_BUTTON_WITHIN) showsButton.set(false);
    // After a reply, the list may stay where the reply begins, so there may be more below.
    else if (toEnd > SHOW_BUTTON_BEYOND && (!isFollowing || reply.hasSettled())) showsButton.set(true);
  }

  function follow() {
    isFollowing = true;
    expandsUntil = 0;
    showsButton.set(false);
  }

  return {
    showsButton,
    reply,
    getView: () => view,
    isFollowing: () => isFollowing,
    fitsOnScreen: () => contentHeight > 0 && contentHeight <= view.height,

    handleScroll({ toStart, height, contentHeight: total }: Scrolled) {
      const toEnd = total - height - toStart;
      // A resized window and shorter content move the list without the user.
      const isMovedByLayout = height !== view.height || total < contentHeight;
      // While the list follows a long reply, rounding errors would add up to a scroll.
      const isRoundingError = view.toEnd === 0 && Math.abs(toStart - view.toStart) < ROUNDING_ERROR;
      if (!isMovedByLayout && !isRoundingError) movedBy += toStart - view.toStart;
      if (toEnd <= 1 || (movedBy > TOUCH_TOLERANCE && toEnd < NEAR_END)) isFollowing = true;
      else if (movedBy < -TOUCH_TOLERANCE) isFollowing = false;
      if (Math.abs(movedBy) > TOUCH_TOLERANCE) movedBy = 0;
      contentHeight = total;
      measure(toStart, height);
    },

    // For `useScrollAnchor`: while `isAnchored` returns true, the last reply's beginning stays in place. Not after a
    // press, as something may expand then.
    anchorView: reply.firstLine,
    isAnchored: () => reply.isSettling() && Date.now() >= expandsUntil,
    scrollCorrected(by: number) {
      view = { ...view, toStart: view.toStart + by, toEnd: view.toEnd - by };
    },

    /**
     * Returns whether to scroll to the place that `getView` then returns, which is at or near the list's end. `isHeld`: an
     * open question or selected text stays in view instead.
     */
    handleLayout({ height = view.height, contentHeight: total = contentHeight, isHeld = false }) {
      const hasGrown = total > contentHeight;
      // Only the list's height has changed, for example because the keyboard has opened.
      const isOnlyResized = total === contentHeight && view.toEnd < NEAR_END;
      contentHeight = total;
      const isExpanding = hasGrown && Date.now() < expandsUntil;
      if (isExpanding) {
        expandsUntil = Math.min(expandsUntil, Date.now() + EXPANDS_FOR_MS);
        if (total - height - view.toStart > NEAR_END) isFollowing = false;
      }
      const staysAtEnd = isFollowing && !isExpanding && !isHeld;
      // After a reply, scroll only once everything below it has appeared.
      const waitsForReplyEnd = staysAtEnd && reply.hasEnded() && !isOnlyResized;
      if (waitsForReplyEnd) reply.waitUntilSettled();
      const scrollsNow = staysAtEnd && !waitsForReplyEnd;
      // After a reply, its buttons may be out of view. They stay so, and the lines above them stay above the keyboard.
      const toEnd = reply.hasEnded() ? Math.max(0, view.toEnd) : 0;
      // Don't wait for the scroll event: the user may have scrolled up by the time it arrives.
      measure(scrollsNow ? Math.max(0, total - height - toEnd) : view.toStart, height);
      return scrollsNow;
    },

    expectExpansion() {
      expandsUntil = Date.now() + EXPANDS_WITHIN_MS;
    },

    /** Call this when a reply has settled and the list needn't scroll, as no scroll event updates the button then. */
    updateScrollButton: () => measure(view.toStart, view.height),

    follow,

    /** Call this after presses that have expanded nothing. If the user reads farther above, they stay there. */
    followIfNear() {
      if (view.toEnd < NEAR_END) follow();
    },

    stopFollowing() {
      isFollowing = false;
    },
  };
}
