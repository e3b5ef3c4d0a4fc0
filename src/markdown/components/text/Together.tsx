import { TextRun } from '@/ui/controls/TextRun';
import type { TogetherProps } from './Together.types';

/** The older of two word joiners: Android looks for no font that draws it. */
const WORD_JOINER = '\ufeff';

/** A line may end beside anything that is drawn, and a full stop would then stand alone on the next. */
export const Together = ({ before, after, children }: TogetherProps) => (
  <>
    {before && <TextRun>{before + WORD_JOINER}</TextRun>}
    {children}
    {after && <TextRun>{WORD_JOINER + after}</TextRun>}
  </>
);
