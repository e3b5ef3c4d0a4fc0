/** A page records and shares under the browser's own signs. */
export const askToNotify = async () => true;
