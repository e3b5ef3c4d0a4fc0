import type { PropsWithChildren } from 'react';

export type TextColumnProps = PropsWithChildren<{
  role?: 'list';
  /** In browsers, the text is copied as code, and isn't translated with the page. */
  isCode?: boolean;
  /**
   * Code that isn't rendered. In browsers, it is copied as well if the selection goes beyond the end of the visible
   * code.
   */
  hiddenCode?: string;
}>;
