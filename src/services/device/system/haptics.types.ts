/** The vibrations for a press and its outcome. */
export type Haptics = Record<
  'selection' | 'lightImpact' | 'mediumImpact' | 'heavyImpact' | 'success' | 'warning' | 'error',
  () => void
>;
