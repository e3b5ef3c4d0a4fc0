/**
 * Lets `canSelectInline` return false at once for every text on web.
 */
export const selectsAnyText = true;
