import { defineCopy } from './copy';

const english = {
  offline: 'You’re offline',
  openingMarketplace: 'Opening the marketplace…',
  finishingConnection: 'Finishing the connection…',
  artifact: {
    title: 'Artifact',
    openTitle: 'Open this artifact',
    description: 'It opens as a web page in the browser.',
    action: 'Open artifact',
  },
};

export type MobileShellCopy = typeof english;
export const getMobileShellCopy = defineCopy('shell', english);
