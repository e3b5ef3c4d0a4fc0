import type { CodeRunProps } from './CodeRun.types';

/** Inline code is always left to right, even in an Arabic sentence. */
export const CodeRun = ({ children }: CodeRunProps) => <span dir="ltr">{children}</span>;
