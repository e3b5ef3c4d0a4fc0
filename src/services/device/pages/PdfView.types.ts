/**
 * `showsAllPages` stands beside the view: the browsers of iPhones and iPads draw a PDF that stands within a page as a
 * picture of its first page. In a tab of its own they show it whole.
 */

/** A PDF that lies on this device. It fills its parent. */
export type PdfViewProps = {
  uri: string;
  title: string;
  /** Only iOS hands links over: Android's are dead, and a browser follows them itself. */
  onLink: (url: string) => void;
  /** Also where a browser has no viewer. Android shows no file that is locked with a password; the others ask for it. */
  onFailure: (isLocked?: boolean) => void;
};
