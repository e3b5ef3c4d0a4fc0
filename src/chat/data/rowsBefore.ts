/** Returns a database filter for the rows with an earlier time, or with the same time and a smaller id. */
export const rowsBefore = (column: string, time: string, id: string) =>
  `${column}.lt.${time},and(${column}.eq.${time},id.lt.${id})`;
