/** A phone's screen reader goes by the place on screen: the list's own cells do. */
export const ListCell = undefined;
