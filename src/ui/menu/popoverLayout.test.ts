/*
 * Checks where a menu is placed on a phone-sized window. Each case gives an anchor and a preferred
 * size, and the test compares the whole placement, so a change to any of its fields fails. With
 * these insets, menus may lie between y = 47 and y = 810 (844 - 34).
 */
import { type Anchor, type PopoverPlacement, popoverLayout } from './popoverLayout';

const PHONE = { width: 390, height: 844 };
const INSETS = { top: 47, bottom: 34 };

type Case = {
  name: string;
  anchor: Anchor;
  width?: number;
  height: number;
  align?: 'left' | 'right';
  placement: PopoverPlacement;
};

/**
 * In the first case, the menu would start at 700 + 30 + 6 = 736, which leaves 74 points below.
 * Above, 694 - 47 = 647 are free, so it opens upward, at 694 - 164 = 530.
 */
const cases: Case[] = [
  {
    name: 'near the bottom edge it opens upward',
    anchor: { x: 300, y: 700, width: 40, height: 30 },
    height: 164,
    placement: { left: 110, top: 530, width: 230, maxHeight: 647, openUp: true },
  },
  {
    name: 'near the top it opens downward, aligned at the left',
    anchor: { x: 20, y: 100, width: 120, height: 40 },
    height: 164,
    align: 'left',
    placement: { left: 20, top: 146, width: 230, maxHeight: 664, openUp: false },
  },
  {
    name: 'aligned at the right, it stays within the margin',
    anchor: { x: 20, y: 100, width: 120, height: 40 },
    height: 164,
    placement: { left: 8, top: 146, width: 230, maxHeight: 664, openUp: false },
  },
  {
    name: 'if it fits on neither side, it uses the larger one, and at most the available width',
    anchor: { x: 300, y: 400, width: 40, height: 30 },
    width: 500,
    height: 1048,
    placement: { left: 8, top: 436, width: 374, maxHeight: 374, openUp: false },
  },
  {
    name: 'next to an anchor below the screen, it stays on the screen',
    anchor: { x: 300, y: 2000, width: 40, height: 30 },
    height: 100,
    placement: { left: 110, top: 710, width: 230, maxHeight: 763, openUp: true },
  },
];

// The defaults stand for a menu 230 wide that is aligned at the right.
test.each(cases)('$name', ({ anchor, width = 230, height, align = 'right', placement }) => {
  expect(popoverLayout(anchor, PHONE, width, height, align, INSETS)).toEqual(placement);
});
