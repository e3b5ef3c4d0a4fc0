/** Phones have no page that could be closed or loaded anew. */
export const holdPage = (_source: unknown, _isHeld: boolean) => {};
