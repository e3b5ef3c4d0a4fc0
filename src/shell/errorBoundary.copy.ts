/*
 * Registers the title, description and retry label of an error message.
 */
import { defineCopy } from '@/i18n/copy';

export const getErrorBoundaryCopy = defineCopy('errorBoundary', {
  title: 'Something went wrong',
  description: 'The app ran into a problem. Please try again.',
  retry: 'Try again',
});
