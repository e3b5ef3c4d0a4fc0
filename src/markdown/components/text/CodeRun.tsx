import { isRightToLeft } from '@/markdown/data/textDirection';
import { TextRun } from '@/ui/controls/TextRun';
import type { CodeRunProps } from './CodeRun.types';

/** Between them a text runs from left to right, in an Arabic sentence as well. */
const [START, END] = ['\u2066', '\u2069'];

export const CodeRun = ({ children, beside = '' }: CodeRunProps) => (
  <TextRun>{isRightToLeft(beside) ? START + children + END : children}</TextRun>
);
