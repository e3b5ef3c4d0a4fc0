/*
 * Gives the Urdu title, explanation and retry button for an app crash screen.
 */
import type { ErrorBoundaryCopy } from '@/shell/errorBoundary.copy';

export default {
  title: 'کوئی خرابی ہو گئی',
  description: 'ایپ میں مسئلہ پیش آ گیا۔ دوبارہ کوشش کریں۔',
  retry: 'دوبارہ کوشش کریں',
} satisfies ErrorBoundaryCopy;
