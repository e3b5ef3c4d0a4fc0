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
      // Stays visible over the page on Android, where only the user can close it.
      if (closingHint) toast(closingHint());
      const options = { showInRecents: true, preferEphemeralSession: !sharesCookies };
      const result = await delayModalsDuring(openAuthSessionAsync(url, returnLink, options));
      if (result.type === 'success') return result;
      if (result.type === WebBrowserResultType.LOCKED) return { type: 'cancel', hasOtherWindow: true };
      return { type: result.type === WebBrowserResultType.DISMISS ? 'dismiss' : 'cancel' };
    },
    // Only browsers open an empty window before `visit`.
    close() {},
    endVisit() {
      // Android can't close its browser tab, so the return link brings the app to the front.
      if (Platform.OS === 'ios') dismissAuthSession();
      else Linking.openURL(returnLink).catch(() => {});
    },
  }),
};
