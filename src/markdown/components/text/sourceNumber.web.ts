/** Only digits, by which `copiedText.web.ts` recognizes a source's number. */
export const sourceNumber = (number: number) => String(number);
