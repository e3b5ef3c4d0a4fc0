/** Phones have no page that could be closed or reloaded. */
export const holdPage = (_isHeld: boolean) => {};
export const reloadPage = () => {};
