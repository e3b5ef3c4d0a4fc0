import type { StyleProp, ViewStyle } from 'react-native';

/** A page of somebody else's site within a screen. It runs with nothing of the app in its reach. */
export type ForeignPageProps = {
  url: string;
  title: string;
  onLoad: () => void;
  /** Browsers never tell that a page failed. */
  onError: (error: Error) => void;
  /**
   * The system has ended the page, as iPhones do with those of apps that are away. Without this it is loaded anew, and
   * what plays in it would begin by itself.
   */
  onEnded?: () => void;
  /**
   * Decides where the page may go, and may ask whether it was the user who has followed the link. Browsers can't ask:
   * there the frame follows every link.
   */
  shouldLoad?: (url: string, isWished: () => Promise<boolean>) => boolean;
  style?: StyleProp<ViewStyle>;
};
