/** Shows HTML from outside, such as a previewed file, without running any scripts. Fills the parent. */
export type StaticPageProps = {
  html: string;
  title: string;
  /**
   * Called when the user follows a link to the web. The page stays. Links within it work, and all others do nothing.
   */
  onLink: (url: string) => void;
  /** Browsers never call this. */
  onFailure: () => void;
};
