/** Phones have no page that could be closed or reloaded. */
export const askBeforeUnload = (_isHeld: boolean) => {};
export const reloadPage = () => {};
