import type { TextColumnProps } from './TextColumn.types';

/**
 * A view is a flexible column, and browsers lay out everything in such a column again as soon as its
 * height changes. For a long text that takes longer than all the rest.
 */
export const TextColumn = ({ role, isCode, hiddenCode, children }: TextColumnProps) => (
  <div role={role} translate={isCode ? 'no' : undefined} data-hidden={hiddenCode || undefined}>
    {children}
  </div>
);
