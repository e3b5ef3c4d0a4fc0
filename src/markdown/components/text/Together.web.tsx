import { TextRun } from '@/ui/controls/TextRun';
import type { TogetherProps } from './Together.types';

/** Uses CSS, because browsers ignore word joiners next to a drawn formula. */
export const Together = ({ before, after, children }: TogetherProps) => (
  <span style={{ whiteSpace: 'nowrap' }}>
    {before && <TextRun>{before}</TextRun>}
    {children}
    {after && <TextRun>{after}</TextRun>}
  </span>
);
