/** Code within a text. `beside` are the texts before and after it, if they are at hand. */
export type CodeRunProps = { children: string; beside?: string };
