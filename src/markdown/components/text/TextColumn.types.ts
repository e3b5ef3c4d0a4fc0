import type { PropsWithChildren } from 'react';

export type TextColumnProps = PropsWithChildren<{
  role?: 'list';
  /** In browsers, the text is copied as code, and isn't translated with the page. */
  isCode?: boolean;
  /**
   * Further lines that aren't shown. In browsers, the page's search finds them, and they are copied as well if the
   * selection goes beyond the end of the visible code.
   */
  hiddenCode?: string;
  /** Called when the page's search has found something in `hiddenCode`. */
  onFound?: () => void;
}>;
