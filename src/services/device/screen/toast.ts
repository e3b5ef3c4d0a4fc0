/** A short word over whatever shows, another program's page too. Only Android has that. */
export const toast = (_text: string) => {};
