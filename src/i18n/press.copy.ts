import { defineCopy } from './copy';

/** Asks for another press: a browser requires one before it opens a page or the file picker. */
export const getPressCopy = defineCopy('press', {
  message: 'Your browser needs one more press from you.',
  page: { title: 'Ready to open', button: 'Open' },
  files: { title: 'Choose files', button: 'Choose' },
});
