import type { AuthBrowser, AuthBrowserResult } from './authBrowser.types';

/**
 * The user signs in with a provider in a popup. The provider redirects it to public/signed-in.html, which sends its
 * address, with the result, to this page and closes.
 */
const redirectTo = `${window.location.origin}/signed-in.html`;
/** The result comes through this channel, because some providers' pages cut the connection to `window.opener`. */
const CHANNEL = 'marrowtide-sign-in';
const POLL_INTERVAL_MS = 300;

export const authBrowser: AuthBrowser = {
  redirectTo,
  redirectIsAppLink: false,
  open() {
    const popup = openPopup();
    return {
      visit: async (url) => {
        if (!popup) return { type: 'blocked' };
        popup.location.href = url;
        return waitForResult(popup);
      },
      close: () => popup?.close(),
      endVisit: () => popup?.close(),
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
    // Keeps the provider's page from navigating this one.
    popup.opener = null;
  }
  return popup;
}

function waitForResult(popup: Window) {
  return new Promise<AuthBrowserResult>((resolve) => {
    const channel = new BroadcastChannel(CHANNEL);
    const finish = (result: AuthBrowserResult) => {
      clearInterval(timer);
      channel.close();
      resolve(result);
    };

    // Anyone can open signed-in.html with any parameters, such as another person's token. A code only works in the
    // browser that has requested it.
    channel.onmessage = ({ data }) =>
      /[?&#]access_token=/.test(String(data)) || finish({ type: 'success', url: String(data) });
    let wasClosed = false;
    const timer = setInterval(() => {
      // Without that connection, `closed` is always true. So it only counts while this page has the focus. Even then, the
      // user may only have clicked into the app meanwhile.
      const isClosed = popup.closed && document.hasFocus();
      // A result that was sent just before the window closed may still arrive.
      if (isClosed && wasClosed) finish({ type: 'dismiss' });
      wasClosed = isClosed;
    }, POLL_INTERVAL_MS);
  });
}
