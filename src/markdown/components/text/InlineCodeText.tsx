import { isRightToLeft } from '@/markdown/data/textDirection';
import { TextRun } from '@/ui/controls/TextRun';
import type { InlineCodeTextProps } from './InlineCodeText.types';

/** Invisible characters that keep the text between them left to right. */
const [START, END] = ['\u2066', '\u2069'];

export const InlineCodeText = ({ children, textAround = '' }: InlineCodeTextProps) => (
  <TextRun>{isRightToLeft(textAround) ? START + children + END : children}</TextRun>
);
