/** A PDF that lies on this device. It fills its parent. */
export type PdfViewProps = {
  uri: string;
  title: string;
  /** Only iOS hands links over: Android's are dead, and a browser follows them itself. */
  onLink: (url: string) => void;
  /** Also where a browser has no viewer. */
  onFailure: () => void;
};
