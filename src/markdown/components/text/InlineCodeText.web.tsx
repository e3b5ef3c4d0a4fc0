import type { CodeRunProps } from './InlineCodeText.types';

/** Inline code is always left to right, even in an Arabic sentence. */
export const InlineCodeText = ({ children }: CodeRunProps) => <span dir="ltr">{children}</span>;
