/** Shows a PDF from this device, filling the parent. */
export type PdfViewProps = {
  uri: string;
  title: string;
  /** Only iOS calls this. On Android links don't work, and browsers follow them by themselves. */
  onLink: (url: string) => void;
  /**
   * Called if the file can't be shown. `isLocked` means that it has a password, for which every platform but Android
   * asks.
   */
  onFailure: (isLocked?: boolean) => void;
};
