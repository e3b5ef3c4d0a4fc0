/** iOS shows these routes as sheets, each in a modal of its own. */
export const SHEET_ROUTES = [
  'recipe/[id]',
  'recipe/edit/[id]',
  'discover-contexts',
  'context/[id]',
  'artifact/[token]',
];

type Route = { key: string; name: string };

/** A route on top of a sheet also needs a modal, or the sheet would hide it. */
export const opensInModal = (routes: readonly Route[], key: string) =>
  routes
    .slice(0, routes.findIndex((route) => route.key === key) + 1)
    .some(({ name }) => SHEET_ROUTES.includes(name));
