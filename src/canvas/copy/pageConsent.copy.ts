/*
 * Holds the question that asks the user what a page may do, with a line for each kind of access.
 */
import { defineCopy } from '@/i18n/copy';

export const getPageConsentCopy = defineCopy('pageConsent', {
  // The page's name is quoted, to set it apart from the question.
  question: (page: string) => `Allow “${page}” to do this?`,
  assistant: 'Ask the assistant in your name',
  contexts: 'Read your contexts',
  meetings: 'Read your meetings',
  pictures: 'See the private pictures and files of this chat',
  storage: 'Read and change what you have stored in it',
  warning: 'A page can pass on what it reads. Allow this only if you trust it.',
  allow: 'Allow',
  refuse: 'Don’t allow',
});
