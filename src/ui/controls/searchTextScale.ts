/** How much a search field's text follows the device's text size. A maximum below 1 has no effect. */
export function searchTextScale(
  systemScale = 1,
  allowFontScaling = true,
  maxFontSizeMultiplier?: number | null,
) {
  if (!allowFontScaling) return 1;
  const limit = maxFontSizeMultiplier && maxFontSizeMultiplier >= 1 ? maxFontSizeMultiplier : Infinity;
  return Math.min(systemScale, limit);
}
