import type { InlineCodeTextProps } from './InlineCodeText.types';

/** Left to right, even in an Arabic sentence. */
export const InlineCodeText = ({ children }: InlineCodeTextProps) => <span dir="ltr">{children}</span>;
