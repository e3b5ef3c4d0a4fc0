/** Browsers themselves show that a page is recording or sharing. */
export const requestNotificationPermission = async () => true;
