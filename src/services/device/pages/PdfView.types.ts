/**
 * `showsAllPages` is exported along with the view. Browsers on iPhones and iPads show only the first page of a PDF that
 * is embedded in a page. In a tab of its own, they show all of it.
 */

/** Shows a PDF from this device, filling the parent. */
export type PdfViewProps = {
  uri: string;
  title: string;
  /** Only iOS calls this. On Android links don't work, and browsers follow them by themselves. */
  onLink: (url: string) => void;
  /**
   * Called if the file can't be shown, for example because a browser has no PDF viewer. `isLocked` means that it has a
   * password. Only Android fails then; other platforms ask for it.
   */
  onFailure: (isLocked?: boolean) => void;
};
