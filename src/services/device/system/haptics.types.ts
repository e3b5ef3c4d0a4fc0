/** What a press and its outcome feel like. */
export type Haptics = Record<
  'selection' | 'lightImpact' | 'mediumImpact' | 'heavyImpact' | 'success' | 'warning' | 'error',
  () => void
>;
