import { TextRun } from '@/ui/controls/TextRun';
import type { KeepTogetherProps } from './KeepTogether.types';

/** U+FEFF instead of the newer U+2060, for which Android would look for another font. */
const WORD_JOINER = '\ufeff';

/** Keeps a formula and the text directly around it on one line, or a full stop could begin the next. */
export const KeepTogether = ({ before, after, children }: KeepTogetherProps) => (
  <>
    {before && <TextRun>{before + WORD_JOINER}</TextRun>}
    {children}
    {after && <TextRun>{WORD_JOINER + after}</TextRun>}
  </>
);
