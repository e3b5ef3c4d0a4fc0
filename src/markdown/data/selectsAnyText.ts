/** Whether users can select any part of ordinary text on this platform. */
export const selectsAnyText = false;
