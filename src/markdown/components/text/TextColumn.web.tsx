import type { TextColumnProps } from './TextColumn.types';

/**
 * A plain `div`. React Native's views are flex columns, whose children are all laid out again whenever the height
 * changes. For a long text, this is very slow.
 */
export const TextColumn = ({ role, isCode, hiddenCode, children }: TextColumnProps) => (
  <div role={role} translate={isCode ? 'no' : undefined} data-hidden={hiddenCode || undefined}>
    {children}
  </div>
);
