import { TextRun } from '@/ui/controls/TextRun';
import type { KeepTogetherProps } from './KeepTogether.types';

/** Uses CSS, because browsers ignore word joiners next to a drawn formula. */
export const KeepTogether = ({ before, after, children }: KeepTogetherProps) => (
  <span style={{ whiteSpace: 'nowrap' }}>
    {before && <TextRun>{before}</TextRun>}
    {children}
    {after && <TextRun>{after}</TextRun>}
  </span>
);
