import { defineCopy } from './copy';

/**
 * Shown in a browser when a part of the app can't be loaded, because the server has a newer version than the open page.
 */
export const getNewVersionCopy = defineCopy('newVersion', {
  title: 'There is a new version',
  description: 'Reload the page to go on with it.',
  reload: 'Reload',
  later: 'Not now',
});
