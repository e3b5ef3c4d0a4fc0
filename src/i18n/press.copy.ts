import { defineCopy } from './copy';

/** What a browser's user is told when something waits for a press of theirs. */
export const getPressCopy = defineCopy('press', {
  message: 'Your browser needs one more press from you.',
  page: { title: 'Ready to open', button: 'Open' },
  files: { title: 'Choose files', button: 'Choose' },
});
