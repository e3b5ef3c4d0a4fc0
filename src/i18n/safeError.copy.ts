import { defineCopy } from './copy';

/** Shown instead of an error message that wouldn't help the user. */
export const getSafeErrorCopy = defineCopy('safeError', {
  title: 'Something went wrong',
  description: "We couldn't complete this action. Please try again.",
  retry: 'Try again',
});
