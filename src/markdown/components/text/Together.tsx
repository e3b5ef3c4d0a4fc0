import { TextRun } from '@/ui/controls/TextRun';
import type { TogetherProps } from './Together.types';

const WORD_JOINER = '\u2060';

/** A line may end beside anything that is drawn, and a full stop would then stand alone on the next. */
export const Together = ({ before, after, children }: TogetherProps) => (
  <>
    {before && <TextRun>{before + WORD_JOINER}</TextRun>}
    {children}
    {after && <TextRun>{WORD_JOINER + after}</TextRun>}
  </>
);
