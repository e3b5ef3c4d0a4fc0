import { TextRun } from '@/ui/controls/TextRun';
import type { TogetherProps } from './Together.types';

/** To browsers a word joiner means nothing here. */
export const Together = ({ before, after, children }: TogetherProps) => (
  <span style={{ whiteSpace: 'nowrap' }}>
    {before && <TextRun>{before}</TextRun>}
    {children}
    {after && <TextRun>{after}</TextRun>}
  </span>
);
