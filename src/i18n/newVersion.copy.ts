import { defineCopy } from './copy';

/** For a browser's page that is older than what its host has by now. */
export const getNewVersionCopy = defineCopy('newVersion', {
  title: 'There is a new version',
  description: 'Reload the page to go on with it.',
  reload: 'Reload',
  later: 'Not now',
});
