/** Phones use the list's own cells, because their screen readers follow the position on the screen. */
export const ListCell = undefined;
