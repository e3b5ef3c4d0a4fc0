/** A table filter for what follows a row, in a list from the newest time down with equal times by their ids. */
export const rowsBefore = (column: string, time: string, id: string) =>
  `${column}.lt.${time},and(${column}.eq.${time},id.lt.${id})`;
