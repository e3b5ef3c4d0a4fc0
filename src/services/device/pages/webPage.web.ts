import { parseUrl } from '@/services/urls';
import { askForPress } from '../input/askForPress';
import type { OpenWebPage, OpenWithSystem } from './webPage.types';

/**
 * Null when the browser has blocked it. "noopener" and "noreferrer" would hide that, so the new page's tie to this one is
 * cut here.
 */
function openTab(url = '') {
  const tab = withoutReferrer(() => window.open(url, '_blank'));
  if (tab) tab.opener = null;
  return tab;
}

/** The page that is opened meanwhile doesn't learn from where. */
function withoutReferrer<Result>(open: () => Result) {
  const policy = document.createElement('meta');
  policy.name = 'referrer';
  policy.content = 'no-referrer';
  document.head.append(policy);
  const result = open();
  // Taken away alone, it would go on to count. This is every browser's own.
  policy.content = 'strict-origin-when-cross-origin';
  policy.remove();
  return result;
}

export const openWebPage: OpenWebPage = async (url, isAllowed) => {
  // It would run in a page of ours.
  if (parseUrl(url)?.protocol === 'javascript:') return false;
  const tab = openTab(isAllowed ? '' : url);
  if (isAllowed && !(await isAllowed)) {
    tab?.close();
    return false;
  }
  if (!tab && (await askForPress('page'))) openTab(url);
  if (isAllowed) withoutReferrer(() => tab?.location.replace(url));
  return true;
};

export const openWithSystem: OpenWithSystem = async (url) => {
  // These start another program: a tab of their own would stay behind, empty.
  if (/^(?:mailto|tel|sms):/i.test(url)) window.location.href = url;
  else if (!(await openWebPage(url))) throw new Error('This is no page to open');
};
