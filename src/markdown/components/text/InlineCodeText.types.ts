/** Inline code. `textAround` is the text directly before and after it. */
export type CodeRunProps = { children: string; textAround?: string };
