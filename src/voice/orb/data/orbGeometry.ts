import { Dimensions } from 'react-native';

/** The diameter of the orb's body. The canvas also contains the glow. */
export const ORB_CORE = Dimensions.get('window').height < 760 ? 140 : 160;
export const ORB_CANVAS = Math.round(ORB_CORE * 1.9);

const ORB_MAX_SCALE = 1.12;
const ORB_MIN_FIT_SCALE = 0.4;
const FIT_MARGIN = 8;
const FIT_STEPS = 20;

/** Negative: moves the caption up into the canvas's empty margin, to 16 points below the orb at `ORB_MAX_SCALE`. */
export const ORB_CAPTION_OFFSET = 16 - (ORB_CANVAS - ORB_CORE * ORB_MAX_SCALE) / 2;

/** The scale at which the orb leaves room for its caption: 1 until both are measured, 0 if it doesn't fit. */
export function orbFitScale(stageHeight: number, captionHeight: number, captionOffset = ORB_CAPTION_OFFSET) {
  if (stageHeight <= 0 || captionHeight <= 0) return 1;
  const exact = (stageHeight - captionHeight - FIT_MARGIN) / (ORB_CANVAS + captionOffset);
  // The small addition makes up for rounding errors, as 0.3999… would lose a whole step.
  const scale = Math.min(1, Math.floor(exact * FIT_STEPS + 1e-9) / FIT_STEPS);
  return scale < ORB_MIN_FIT_SCALE ? 0 : scale;
}
