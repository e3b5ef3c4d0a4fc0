export type Measurable = {
  measureInWindow: (onMeasured: (x: number, top: number, width: number, height: number) => void) => void;
};

export type ScrollArea = {
  frame: Measurable | null;
  topInset: number;
  readOffset: () => number;
  scrollToOffset: (offset: number) => void;
  scrollToEnd: () => void;
};

type Positions = Record<
  'offset' | 'viewportTop' | 'viewportHeight' | 'topInset' | 'targetTop' | 'targetHeight',
  number
>;

const MARGIN = 12;

/** Returns the scroll offset that shows the target, or only its end if it is too tall. */
export function questionScrollOffset(positions: Positions & { alignTop?: boolean }) {
  const { offset, viewportTop, viewportHeight, topInset, targetTop, targetHeight, alignTop } = positions;
  const top = viewportTop + topInset + MARGIN;
  const bottom = viewportTop + viewportHeight - MARGIN;
  if (bottom <= top) return offset;

  const hiddenBelow = targetTop + targetHeight - bottom;
  if (targetHeight > bottom - top) return Math.max(0, offset + hiddenBelow);
  return Math.max(0, offset + (alignTop || targetTop < top ? targetTop - top : Math.max(0, hiddenBelow)));
}

export type QuestionViewportControl = ReturnType<typeof createQuestionViewport>;

/** Keeps a new question of the assistant in view, or the field in which the user types an answer. */
export function createQuestionViewport() {
  const cards = new Map<string, Measurable>();
  let area: ScrollArea | null = null;
  let focused: Measurable | null = null;
  let revealedQuestionId: string | undefined;
  let animationFrame = 0;
  /** A measurement that began before the latest change is ignored. */
  let changeCount = 0;

  function scrollToTarget() {
    const target = focused ?? cards.get(revealedQuestionId ?? '');
    // The card isn't rendered yet. It appears at the list's end, and `registerQuestion` then scrolls to it.
    if (!target) return revealedQuestionId ? area?.scrollToEnd() : undefined;
    const measuredFor = changeCount;

    area?.frame?.measureInWindow((_x, viewportTop, _width, viewportHeight) =>
      target.measureInWindow((_left, targetTop, _across, targetHeight) => {
        if (!area || measuredFor !== changeCount || viewportHeight <= 0 || targetHeight <= 0) return;
        const offset = area.readOffset();
        const positions = { viewportTop, viewportHeight, targetTop, targetHeight, topInset: area.topInset };
        // A question moves to the top. A field only moves if it is hidden.
        const newOffset = questionScrollOffset({ ...positions, offset, alignTop: !focused });
        if (Math.abs(newOffset - offset) > 1) area.scrollToOffset(newOffset);
      }),
    );
  }

  function layoutChanged() {
    changeCount += 1;
    cancelAnimationFrame(animationFrame);
    if (focused || revealedQuestionId) animationFrame = requestAnimationFrame(scrollToTarget);
  }

  function revealQuestion(requestId: string | undefined) {
    revealedQuestionId = requestId;
    layoutChanged();
  }

  return {
    layoutChanged,
    revealQuestion,

    setArea(next: ScrollArea | null) {
      area = next;
    },

    registerQuestion(requestId: string, card: Measurable) {
      cards.set(requestId, card);
      layoutChanged();
      return () => {
        if (cards.get(requestId) === card) cards.delete(requestId);
        changeCount += 1;
      };
    },

    /** Measures how far the list can scroll before the top of `view` leaves the screen. */
    measureRoomAbove(view: Measurable, onMeasured: (room: number) => void) {
      area?.frame?.measureInWindow((_x, viewportTop) =>
        view.measureInWindow((_left, top) => {
          if (area) onMeasured(top - viewportTop - area.topInset - MARGIN);
        }),
      );
    },

    focusInput(input: Measurable) {
      focused = input;
      revealQuestion(undefined);
    },

    blurInput(input: Measurable) {
      if (focused !== input) return;
      focused = null;
      changeCount += 1;
    },

    /**
     * Call this when the user scrolls, so that the card or the field isn't scrolled back into view. In browsers, the field
     * keeps the focus.
     */
    release() {
      focused = null;
      revealedQuestionId = undefined;
      changeCount += 1;
    },
  };
}
