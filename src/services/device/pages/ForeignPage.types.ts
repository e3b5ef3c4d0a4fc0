import type { Ref } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

/** Shows a page of another site within a screen, such as a video player. The page can't access anything of the app. */
export type ForeignPageProps = {
  /** `pause` pauses the page's videos. In browsers, only YouTube's player obeys. */
  ref?: Ref<{ pause: () => void }>;
  url: string;
  title: string;
  onLoad: () => void;
  /** Browsers never report that a page has failed. */
  onError: (error: Error) => void;
  /**
   * Called when the system has ended the page, as iPhones do in the background. Without this, the page is reloaded, and
   * its media could start playing by itself.
   */
  onEnded?: () => void;
  /**
   * Decides whether the page may go to an address. `isByUser` tells whether the user has followed a link. Browsers
   * follow every link.
   */
  shouldLoad?: (url: string, isByUser: () => Promise<boolean>) => boolean;
  style?: StyleProp<ViewStyle>;
};
