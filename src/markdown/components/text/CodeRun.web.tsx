import type { CodeRunProps } from './CodeRun.types';

/** It runs from left to right, in an Arabic sentence as well. */
export const CodeRun = ({ children }: CodeRunProps) => <span dir="ltr">{children}</span>;
