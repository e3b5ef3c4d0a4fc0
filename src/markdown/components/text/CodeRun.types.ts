/** Inline code. `textAround` is the text directly before and after it, if there is any. */
export type CodeRunProps = { children: string; textAround?: string };
