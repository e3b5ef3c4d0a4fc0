import type { StyleProp, ViewStyle } from 'react-native';

/** Calls a function on the page's `window`, if it exists. The values must be convertible to JSON. */
export type CallPage = (functionName: string, ...values: unknown[]) => void;

/** Shows a page that the app has made, such as an HTML document from a chat. Its scripts can't access the app. */
export type SandboxedPageProps = {
  /** Receives null when the page is removed. */
  connect?: (callPage: CallPage | null) => void;
  /** The page's source. Its scripts send messages with `window.ReactNativeWebView.postMessage(text)`. */
  html: string;
  /** On phones, the address from which the page seems to come. */
  baseUrl?: string;
  /**
   * Defaults to a "widget", which is usually as large as its content. A "document" scrolls, plays media and accepts
   * forms, but has no storage. An "editor" scrolls, and may open the keyboard.
   */
  kind?: 'widget' | 'document' | 'editor';
  onMessage?: (text: string) => void;
  /** Called when the page has loaded, including its pictures. */
  onLoad?: () => void;
  /**
   * Called when the user follows a link to the web, or presses a button that opens one. The page stays. Links within it
   * work, and all others do nothing.
   */
  onLink?: (url: string) => void;
  /**
   * Called if the page fails, or if the system ends it again right after a restart. Browsers only report that a script
   * has sent the page to another address.
   */
  onFailure?: (details?: unknown) => void;
  /** Whether a widget has more content than it shows. Android then scrolls the widget, not the list around it. */
  isScrollable?: boolean;
  title: string;
  style?: StyleProp<ViewStyle>;
};
