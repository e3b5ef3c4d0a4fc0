import type { AuthBrowser, AuthBrowserResult } from './authBrowser.types';

/** A page of our own, which passes its address on and closes: public/signed-in.html. */
const redirectTo = `${window.location.origin}/signed-in.html`;
/**
 * Not `window.opener`: some providers' pages cut that tie, and the window then looks closed as well.
 * So it counts as closed only once this page has the focus again.
 */
const CHANNEL = 'marrowtide-sign-in';
const LOOK_EVERY_MS = 300;

export const authBrowser: AuthBrowser = {
  redirectTo,
  returnsAsLink: false,
  open() {
    const popup = openPopup();
    return {
      visit: async (url) => {
        if (!popup) return { type: 'blocked' };
        popup.location.href = url;
        return waitForResult(popup);
      },
      close: () => popup?.close(),
      end: () => popup?.close(),
    };
  },
};

function openPopup() {
  const [width, height] = [480, 680];
  const left = window.screenX + (window.outerWidth - width) / 2;
  const top = window.screenY + (window.outerHeight - height) / 2;
  const popup = window.open('', '_blank', `popup,width=${width},height=${height},left=${left},top=${top}`);
  if (popup) {
    popup.document.documentElement.style.background = '#191715';
    // Or the provider's page could lead this one elsewhere.
    popup.opener = null;
  }
  return popup;
}

function waitForResult(popup: Window) {
  return new Promise<AuthBrowserResult>((resolve) => {
    const channel = new BroadcastChannel(CHANNEL);
    const settle = (result: AuthBrowserResult) => {
      clearInterval(timer);
      channel.close();
      resolve(result);
    };

    // Any page of ours can be opened with anything behind its address. A token says nothing of who asked
    // for it, so it is no answer; a code is checked by whoever opened the window.
    channel.onmessage = ({ data }) =>
      /[?&#]access_token=/.test(String(data)) || settle({ type: 'success', url: String(data) });
    let wasClosed = false;
    const timer = setInterval(() => {
      const isClosed = popup.closed && document.hasFocus();
      // A result that was sent just before the window closed may still be on its way.
      if (isClosed && wasClosed) settle({ type: 'cancel' });
      wasClosed = isClosed;
    }, LOOK_EVERY_MS);
  });
}
