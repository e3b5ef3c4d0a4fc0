/*
 * Defines the English texts for the app's frame: the offline notice, progress messages and the
 * prompt to open an artifact.
 */
import { defineCopy } from './copy';

export const getMobileShellCopy = defineCopy('shell', {
  offline: 'You’re offline',
  openingMarketplace: 'Opening the marketplace…',
  finishingConnection: 'Finishing the connection…',
  artifact: {
    title: 'Artifact',
    openTitle: 'Open this artifact',
    description: 'It opens as a web page in the browser.',
    action: 'Open artifact',
  },
});
