/** Shows a short text above everything, even another app's page. Only Android can do this. */
export const toast = (_text: string) => {};
