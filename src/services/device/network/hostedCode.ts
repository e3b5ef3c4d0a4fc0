/** Whether the server has a newer build of the app. Phones have all code from the start. */
export const hasNewerBuild = async () => false;
/** Calls the listener when a browser is online again. */
export const onNetworkBack = (_listener: () => void) => () => {};
