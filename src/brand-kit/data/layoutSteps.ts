/** The step's preview shows `previewValue`: a gap, a corner radius or an opacity. */
const step = <Label extends string>(value: string, label: Label, pixels: number, previewValue = pixels) => ({
  value,
  label,
  pixels,
  previewValue,
});

/**
 * The choices for a brand kit's layout. The kit stores the name of the chosen step ("compact") in `field`, and its
 * pixels (4) in `pixelField`.
 */
export const LAYOUT_CHOICES = [
  {
    field: 'density',
    label: 'density',
    pixelField: 'density_px',
    pixelLabel: 'baseSpacing',
    defaultLabel: 'standard',
    steps: [
      step('compact', 'compact', 4, 3),
      step('standard', 'standard', 8, 5),
      step('spacious', 'spacious', 16, 8),
    ],
  },
  {
    field: 'radius',
    label: 'cornerRadius',
    pixelField: 'radius_px',
    pixelLabel: 'radiusPx',
    defaultLabel: 'medium',
    steps: [
      step('none', 'none', 0),
      step('sm', 'small', 4),
      step('md', 'medium', 8),
      step('lg', 'large', 12),
      step('xl', 'extraLarge', 20, 18),
    ],
  },
  {
    field: 'shadow_intensity',
    label: 'shadowIntensity',
    pixelField: 'shadow_blur_px',
    pixelLabel: 'shadowBlur',
    defaultLabel: 'soft',
    steps: [
      step('none', 'none', 0),
      step('soft', 'soft', 4, 0.12),
      step('medium', 'medium', 12, 0.25),
      step('strong', 'strong', 24, 0.45),
    ],
  },
] as const;
