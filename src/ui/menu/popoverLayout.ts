/** The position of the button that opens a menu, in window coordinates. */
export type Anchor = { x: number; y: number; width: number; height: number };

export type PopoverPlacement = {
  left: number;
  top: number;
  width: number;
  maxHeight: number;
  openUp: boolean;
};

const MARGIN = 8;
const GAP = 6;

const clamp = (value: number, low: number, high: number) => Math.max(low, Math.min(value, high));

/** Places a menu below its anchor, or above if it doesn't fit below and has more space there. */
export function popoverLayout(
  anchor: Anchor,
  window: { width: number; height: number },
  preferredWidth: number,
  preferredHeight: number,
  align: 'left' | 'right',
  insets: { top: number; bottom: number },
): PopoverPlacement {
  // The margin and the inset aren't added up: the larger one counts. The limits stay in order even
  // in a tiny window, so neither space below can be negative.
  const topLimit = Math.min(Math.max(MARGIN, insets.top), window.height);
  const bottomLimit = Math.max(window.height - Math.max(MARGIN, insets.bottom), topLimit);

  // An anchor outside of the window is clamped as well. With y = 2000 and a bottom limit of 810,
  // the space below is 0 and the menu opens upward from 810.
  const topWhenBelow = clamp(anchor.y + anchor.height + GAP, topLimit, bottomLimit);
  const bottomWhenAbove = clamp(anchor.y - GAP, topLimit, bottomLimit);
  const spaceBelow = bottomLimit - topWhenBelow;
  const spaceAbove = bottomWhenAbove - topLimit;

  // If both sides have the same space, the menu opens downward. `maxHeight` is the space on the
  // chosen side, which can be less than the preferred height.
  const openUp = spaceBelow < preferredHeight && spaceAbove > spaceBelow;
  const maxHeight = openUp ? spaceAbove : spaceBelow;
  const width = Math.max(1, Math.min(preferredWidth, window.width - 2 * MARGIN));
  const left = align === 'left' ? anchor.x : anchor.x + anchor.width - width;

  return {
    left: Math.max(MARGIN, Math.min(left, window.width - width - MARGIN)),
    top: openUp ? bottomWhenAbove - Math.min(preferredHeight, maxHeight) : topWhenBelow,
    width,
    maxHeight,
    openUp,
  };
}
