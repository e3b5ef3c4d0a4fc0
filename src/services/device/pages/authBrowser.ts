import { dismissAuthSession, openAuthSessionAsync, WebBrowserResultType } from 'expo-web-browser';
import { Linking, Platform } from 'react-native';
import { delayModalsDuring } from '../screen/systemWindows';
import { toast } from '../screen/toast';
import type { AuthBrowser } from './authBrowser.types';

const redirectTo = 'marrowtide://login';

export const authBrowser: AuthBrowser = {
  redirectTo,
  redirectIsAppLink: true,
  open: (returnLink = redirectTo, { sharesCookies = false, closingHint } = {}) => ({
    async visit(url) {
      // On Android, only the user can close the page. The toast stays visible over it, and tells them to.
      if (closingHint) toast(closingHint());
      const options = { showInRecents: true, preferEphemeralSession: !sharesCookies };
      const result = await delayModalsDuring(openAuthSessionAsync(url, returnLink, options));
      if (result.type === 'success') return result;
      if (result.type === WebBrowserResultType.LOCKED) return { type: 'cancel', hasOtherWindow: true };
      return { type: result.type === WebBrowserResultType.DISMISS ? 'dismiss' : 'cancel' };
    },
    // There is no empty window to close: only browsers open one before `visit`.
    close() {},
    endVisit() {
      // Android can't close its browser tab, so the return link brings the app to the front.
      if (Platform.OS === 'ios') dismissAuthSession();
      else Linking.openURL(returnLink).catch(() => {});
    },
  }),
};
