import { parseUrl } from '@/services/urls';
import { askForPress } from '../input/askForPress';
import { hasMouse } from '../input/focusOnDesktop.web';
import { withoutAsking } from '../navigation/pageHold.web';
import type { OpenInItsApp, OpenWebPage, OpenWithSystem } from './webPage.types';

/**
 * Returns null if the browser has blocked the tab. With "noopener", `window.open` would always return null, so this
 * resets `opener` instead.
 */
function openTab(url = '') {
  const tab = withoutReferrer(() => window.open(url, '_blank'));
  if (tab) tab.opener = null;
  return tab;
}

/** Keeps this page's address secret from the opened page. */
function withoutReferrer<Result>(open: () => Result) {
  const policy = document.createElement('meta');
  policy.name = 'referrer';
  policy.content = 'no-referrer';
  document.head.append(policy);
  const result = open();
  // The policy outlives its element, so this first restores the browsers' default.
  policy.content = 'strict-origin-when-cross-origin';
  policy.remove();
  return result;
}

/**
 * Opens a page in a new tab, which browsers allow only during a press. `permission` may take a while, so this first
 * opens an empty tab, and loads the page after the check.
 */
export const openWebPage: OpenWebPage = async (url, permission) => {
  // Such an address would run as a script with the app's rights.
  if (parseUrl(url)?.protocol === 'javascript:') return false;
  const tab = openTab(permission ? '' : url);
  if (permission && !(await permission)) {
    tab?.close();
    return false;
  }
  // If the browser has blocked the tab, `askForPress` shows a button that may open one.
  if (!tab && (await askForPress('page'))) openTab(url);
  if (permission) withoutReferrer(() => tab?.location.replace(url));
  return true;
};

export const openInItsApp: OpenInItsApp = openWebPage;

export const openWithSystem: OpenWithSystem = async (url) => {
  // On computers, a webmail may open the link, and would replace the app. Chromium closes the new tab if a program opens
  // the link instead. In Firefox, the tab would stay empty, so there the browser asks before it leaves a call.
  if (/^mailto:/i.test(url) && 'registerProtocolHandler' in navigator) {
    if (!('userAgentData' in navigator && openTab(url))) window.location.assign(url);
  }
  // A new tab would stay empty.
  else if (/^(?:mailto|tel|sms):/i.test(url)) withoutAsking(() => window.location.assign(url));
  else if (!(await openWebPage(url))) throw new Error('This is no page to open');
};

/** On computers, many people only use a webmail. */
export const mayIgnoreMailLinks = hasMouse;
