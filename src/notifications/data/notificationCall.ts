/** The options that all requests about notifications have in common. */
export const notificationCall = {
  headers: { Accept: 'application/json' },
  fallbackMessage: (status: number) => `Request failed (${status})`,
};
