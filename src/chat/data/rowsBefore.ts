/**
 * Returns a database filter for the rows that follow a certain one. The list has the newest time first, and the greater
 * id if the times are equal.
 */
export const rowsBefore = (column: string, time: string, id: string) =>
  `${column}.lt.${time},and(${column}.eq.${time},id.lt.${id})`;
