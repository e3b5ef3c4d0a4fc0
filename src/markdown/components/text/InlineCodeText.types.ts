/** Inline code. `textAround` is the text directly before and after it. */
export type InlineCodeTextProps = { children: string; textAround?: string };
