/**
 * A text as searches compare it, what is typed and what is looked through alike. "jose" finds "José", and a letter that
 * Bengali or Hindi spells in two ways is found in both.
 */
export const forSearch = (text: string) =>
  text
    .normalize('NFD')
    .replace(/[\u0300-\u036f]/g, '')
    .toLowerCase();
