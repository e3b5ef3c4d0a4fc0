import type { StyleProp, ViewStyle } from 'react-native';

/**
 * Calls a function that the page defines on its `window`, with values that JSON can carry. Nothing
 * happens while there is none.
 */
export type CallPage = (functionName: string, ...values: unknown[]) => void;

/** A page of ours that runs foreign scripts, with nothing of the app in their reach. */
export type SandboxedPageProps = {
  /** Receives the way to call the page while it is there. */
  connect?: (callPage: CallPage | null) => void;
  /** It reports through `window.ReactNativeWebView.postMessage(text)`. A new `key` loads it anew. */
  html: string;
  /** Where phones pretend that the page comes from. */
  baseUrl?: string;
  /**
   * A "widget", unless said otherwise: it is as large as its content. A "document" scrolls, plays
   * media and takes forms, and has no storage. An "editor" scrolls, and may raise the keyboard.
   */
  kind?: 'widget' | 'document' | 'editor';
  onMessage?: (text: string) => void;
  /** Its scripts have run, so it can be called. */
  onLoad?: () => void;
  /** A link to the web was followed. The page stays, and links of other kinds do nothing. */
  onLink?: (url: string) => void;
  /** The page couldn't be loaded, or the system ended it. Browsers tell only of a page that went to another address. */
  onFailure?: (details?: unknown) => void;
  /** A widget has more than it shows. Android then moves it, and not the list in which it stands. */
  isScrollable?: boolean;
  title: string;
  style?: StyleProp<ViewStyle>;
};
