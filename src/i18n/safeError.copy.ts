import { defineCopy } from './copy';

/** For a failure whose own text is no use to the user; that text goes to the log. */
const english = {
  title: 'Something went wrong',
  description: "We couldn't complete this action. Please try again.",
  retry: 'Try again',
};

export type SafeErrorCopy = typeof english;
export const getSafeErrorCopy = defineCopy('safeError', english);
