import type { TextColumnProps } from './TextColumn.types';

/**
 * A plain `div`, because React Native's views are flex columns: browsers lay out all children of a flex column again
 * whenever its height changes, which is very slow for a long text.
 */
export const TextColumn = ({ role, isCode, hiddenCode, children }: TextColumnProps) => (
  <div role={role} translate={isCode ? 'no' : undefined} data-hidden={hiddenCode || undefined}>
    {children}
  </div>
);
