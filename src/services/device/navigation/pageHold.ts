/** Phones have no page that could be closed or loaded anew. */
export const holdPage = (_isHeld: boolean) => {};
export const reloadPage = () => {};
