/** What every call about notifications is sent with. */
export const notificationCall = {
  headers: { Accept: 'application/json' },
  fallbackMessage: (status: number) => `Request failed (${status})`,
};
