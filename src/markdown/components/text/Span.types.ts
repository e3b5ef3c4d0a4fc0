import type { ReactNode } from 'react';

/** A part of a text with a style of its own. */
export type SpanProps = {
  style: SpanStyle | undefined;
  children: ReactNode;
};

export type SpanStyle = {
  color?: string;
  fontFamily?: string;
  fontStyle?: 'italic';
  fontWeight?: 'bold' | 'normal';
  textDecorationLine?: 'line-through' | 'underline';
  textTransform?: 'none';
};
