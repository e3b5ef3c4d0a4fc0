import { defineCopy } from './copy';

/** For a failure whose own text is no use to the user; that text goes to the log. */
export const getSafeErrorCopy = defineCopy('safeError', {
  title: 'Something went wrong',
  description: "We couldn't complete this action. Please try again.",
  retry: 'Try again',
});
