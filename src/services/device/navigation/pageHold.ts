/** Phones have no page that could be closed or reloaded. */
export const askBeforeUnload = (_isOn: boolean) => {};
export const reloadPage = () => {};
