/** Height divided by width: from a wide video to a tall poster. */
const MIN_MEDIA_HEIGHT_RATIO = 0.5625;
const MAX_MEDIA_HEIGHT_RATIO = 1.5;

export const MEDIA_GRID_GAP = 8;
export const MEDIA_CORNER_RADIUS = 16;

/** Returns width divided by height, or 1 if the size is unknown. Limits very wide and very tall shapes. */
export function clampMediaAspect(width: number, height: number): number {
  const isKnown = Number.isFinite(width) && Number.isFinite(height) && width > 0 && height > 0;
  if (!isKnown) return 1;
  return 1 / Math.min(MAX_MEDIA_HEIGHT_RATIO, Math.max(MIN_MEDIA_HEIGHT_RATIO, height / width));
}

/** Such as "16:9" or "2.39:1". */
const ASPECT_LABEL = /^(\d{1,2}(?:\.\d{1,3})?):(\d{1,2}(?:\.\d{1,3})?)$/;

export function aspectLabelToRatio(label = ''): number {
  const [, width, height] = ASPECT_LABEL.exec(label.trim()) ?? [];
  return clampMediaAspect(Number(width), Number(height));
}

export function normalizeAspectLabel(label = ''): string {
  return ASPECT_LABEL.test(label.trim()) ? label.trim() : '1:1';
}
