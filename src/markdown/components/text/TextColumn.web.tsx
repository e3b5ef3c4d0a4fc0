import type { TextColumnProps } from './TextColumn.types';

/**
 * A plain `div`. React Native's views are flex columns: whenever their height changes, browsers lay out all children
 * again, which is very slow for a long text.
 */
export const TextColumn = ({ role, isCode, hiddenCode, children }: TextColumnProps) => (
  <div role={role} translate={isCode ? 'no' : undefined} data-hidden={hiddenCode || undefined}>
    {children}
  </div>
);
