import type { CodeRunProps } from './InlineCodeText.types';

/** Left to right, even in an Arabic sentence. */
export const InlineCodeText = ({ children }: CodeRunProps) => <span dir="ltr">{children}</span>;
