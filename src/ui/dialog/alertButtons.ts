import type { AlertButton } from '@/services/alerts';

export const BUTTON_GAP = 10;
export const paddingOfBothSides = (style: AlertButton['style']) => (style === 'cancel' ? 40 : 24);

const SPARE_WIDTH = 8;

/** The measured widths of each button's label on one line, and of the space for all buttons. */
export type AlertMeasures = { labels: (number | undefined)[]; area?: number };

/**
 * Whether the buttons are below each other: always if there are more than two, and otherwise if they don't fit side by
 * side.
 */
export function stacksButtons(buttons: AlertButton[], { labels, area }: AlertMeasures) {
  if (buttons.length !== 2) return buttons.length > 2;
  if (area === undefined) return false;

  let needed = BUTTON_GAP + SPARE_WIDTH;
  for (const [index, { style }] of buttons.entries()) {
    const label = labels[index];
    if (label === undefined) return false;
    needed += label + paddingOfBothSides(style);
  }
  return needed > area;
}
