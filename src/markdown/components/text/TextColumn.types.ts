import type { PropsWithChildren } from 'react';

export type TextColumnProps = PropsWithChildren<{
  role?: 'list';
  /** A browser that translates the page leaves it as it is. */
  isCode?: boolean;
}>;
