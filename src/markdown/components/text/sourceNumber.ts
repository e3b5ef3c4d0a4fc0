/**
 * Phones ignore the padding of a text within a text. Without the spaces, "in 2024[1][2]" would be shown as "in 202412".
 */
export const sourceNumber = (number: number) => `\u202f${number}\u202f`;
