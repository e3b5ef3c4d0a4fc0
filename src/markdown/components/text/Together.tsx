import { TextRun } from '@/ui/controls/TextRun';
import type { TogetherProps } from './Together.types';

/** U+FEFF and not the newer U+2060: for that, Android looks for a font that can draw it. */
const WORD_JOINER = '\ufeff';

/**
 * Keeps punctuation on the same line as a formula. Otherwise the line could break next to the formula, and a full stop
 * would begin the next line.
 */
export const Together = ({ before, after, children }: TogetherProps) => (
  <>
    {before && <TextRun>{before + WORD_JOINER}</TextRun>}
    {children}
    {after && <TextRun>{WORD_JOINER + after}</TextRun>}
  </>
);
