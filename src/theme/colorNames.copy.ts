import { defineCopy } from '@/i18n/copy';

/** The names that screen readers use for the colours from which users can choose. */
export const getColorNames = defineCopy('colorNames', {
  '#10b981': 'Emerald',
  '#22c55e': 'Green',
  '#14b8a6': 'Teal',
  '#0ea5e9': 'Sky blue',
  '#3b82f6': 'Blue',
  '#6366f1': 'Indigo',
  '#8b5cf6': 'Purple',
  '#ec4899': 'Pink',
  '#ef4444': 'Red',
  '#f97316': 'Orange',
  '#eab308': 'Yellow',
  '#64748b': 'Grey',
});
