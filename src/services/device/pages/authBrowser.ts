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
      // On Android, only the user can close the page. The toast over it tells them to.
      if (closingHint) toast(closingHint());
      const options = { showInRecents: true, preferEphemeralSession: !sharesCookies };
      const result = await delayModalsDuring(openAuthSessionAsync(url, returnLink, options));
      if (result.type === 'success') return result;
      if (result.type === WebBrowserResultType.LOCKED) return { type: 'cancel', hasOtherWindow: true };
      return { type: result.type === WebBrowserResultType.DISMISS ? 'dismiss' : 'cancel' };
    },
    // Only browsers open a window before `visit`.
    close() {},
    endVisit() {
      // On Android, the return link brings the app in front of the browser tab.
      if (Platform.OS === 'ios') dismissAuthSession();
      else Linking.openURL(returnLink).catch(() => {});
    },
  }),
};
