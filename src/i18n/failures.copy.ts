import { defineCopy } from './copy';

/** Most of these say what a failure means, below the text that says what has failed. */
export const getFailuresCopy = defineCopy('failures', {
  gone: 'It may have been deleted.',
  notAllowed: 'You don’t have access to it.',
  signedOut: 'Please sign in again.',
  offline: 'Check your internet connection and try again.',
  notSaved: 'Not saved',
  readOnly: 'You can no longer edit this.',
  tooLong: (limit: string) => `That’s over the ${limit} character limit. Please shorten it.`,
});
