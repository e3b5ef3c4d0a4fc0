import type { OpenWebPage, OpenWithSystem } from './webPage.types';

/** The new page can't reach this one. Whether a pop-up blocker held it back can't be told then. */
const openTab = (url: string) => window.open(url, '_blank', 'noopener,noreferrer');

export const openWebPage: OpenWebPage = async (url) => {
  openTab(url);
  return true;
};

export const openWithSystem: OpenWithSystem = async (url) => {
  // These start another program: a tab of their own would stay behind, empty.
  if (/^(?:mailto|tel|sms):/i.test(url)) window.location.href = url;
  else openTab(url);
};
