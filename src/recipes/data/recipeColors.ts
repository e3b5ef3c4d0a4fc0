import { lookUp } from '@/services/parse';

/** A recipe stores one of these names, or a colour such as "#22c55e". */
export const RECIPE_COLORS = {
  green: '#22c55e',
  blue: '#3b82f6',
  purple: '#8b5cf6',
  pink: '#ec4899',
  red: '#ef4444',
  orange: '#f97316',
  amber: '#f59e0b',
  teal: '#14b8a6',
  cyan: '#06b6d4',
  indigo: '#6366f1',
};

export const resolveRecipeColor = (color: string | null, fallback: string) =>
  color?.startsWith('#') ? color : (lookUp(RECIPE_COLORS, color) ?? fallback);
