import type { PropsWithChildren } from 'react';

export type TextColumnProps = PropsWithChildren<{
  role?: 'list';
  /** Keeps the browser from translating the text when it translates the page. */
  isCode?: boolean;
  /** Code that isn't rendered. It is copied as well if the selection goes beyond the end of the visible code. */
  hiddenCode?: string;
}>;
