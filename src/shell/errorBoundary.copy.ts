import { defineCopy } from '@/i18n/copy';

const english = {
  title: 'Something went wrong',
  description: 'The app ran into a problem. Please try again.',
  retry: 'Try again',
};

export type ErrorBoundaryCopy = typeof english;
export const getErrorBoundaryCopy = defineCopy('errorBoundary', english);
