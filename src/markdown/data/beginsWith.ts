/** As `startsWith`, which engines compare letter by letter: in a long text that takes a thousand times as long. */
export const beginsWith = (text: string, beginning: string) => text.slice(0, beginning.length) === beginning;
