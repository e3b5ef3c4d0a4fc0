/** Foreign HTML in which no script runs. It fills its parent. */
export type StaticPageProps = {
  html: string;
  title: string;
  /** A link to the web was followed. The page stays, and links of other kinds do nothing. */
  onLink: (url: string) => void;
  /** Browsers don't tell. */
  onFailure: () => void;
};
