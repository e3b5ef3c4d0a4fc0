import type { ReactNode } from 'react';

/** A stretch of a text that looks different from what's around it. */
export type SpanProps = {
  style: SpanStyle | undefined;
  children: ReactNode;
};

export type SpanStyle = {
  color?: string;
  fontFamily?: string;
  fontStyle?: 'italic';
  fontWeight?: 'bold';
  textDecorationLine?: 'line-through' | 'underline';
};
