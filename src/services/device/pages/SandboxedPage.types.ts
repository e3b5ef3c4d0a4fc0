import type { StyleProp, ViewStyle } from 'react-native';

/** Calls a function that the page defines on its `window`; nothing happens while there is none. */
export type CallPage = (functionName: string) => void;

/** A page of ours that runs foreign scripts, with nothing of the app in their reach. */
export type SandboxedPageProps = {
  /** Receives the way to call the page while it is there. */
  connect?: (callPage: CallPage | null) => void;
  /** It reports through `window.ReactNativeWebView.postMessage(text)`. */
  html: string;
  /** Where phones pretend that the page comes from. */
  baseUrl: string;
  onMessage: (text: string) => void;
  /** The page couldn't be loaded, or the system ended it. */
  onFailure?: () => void;
  /** It has more than it shows. Android then moves it, and not the list in which it stands. */
  isScrollable?: boolean;
  title: string;
  style?: StyleProp<ViewStyle>;
};
