import type { TextColumnProps } from './TextColumn.types';

/**
 * A plain `div`. React Native's views are flex columns: whenever their height changes, browsers lay out all children
 * again, which is very slow for a long text.
 */
export const TextColumn = ({ role, isCode, hiddenCode, onFound, children }: TextColumnProps) => (
  <div role={role} translate={isCode ? 'no' : undefined}>
    {children}
    {hiddenCode && (
      <div
        ref={(element) => {
          // React only knows `hidden` with true and false.
          element?.setAttribute('hidden', 'until-found');
          if (onFound) element?.addEventListener('beforematch', onFound);
          return () => onFound && element?.removeEventListener('beforematch', onFound);
        }}
      >
        {hiddenCode}
      </div>
    )}
  </div>
);
