/** Phones have all of the app's code from the start. */
export const hasNewerBuild = async () => false;
export const onNetworkBack = (_listener: () => void) => () => {};
