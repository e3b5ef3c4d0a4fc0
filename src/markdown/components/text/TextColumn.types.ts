import type { PropsWithChildren } from 'react';

export type TextColumnProps = PropsWithChildren<{
  role?: 'list';
  /** A browser that translates the page leaves it as it is. */
  isCode?: boolean;
  /** How the code goes on below what shows: whoever copies past the end of that gets it, too. */
  hiddenCode?: string;
}>;
