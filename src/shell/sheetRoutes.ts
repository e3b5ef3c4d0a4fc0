/** Phones show these routes as sheets, each in a modal of its own. */
export const SHEET_ROUTES = [
  'recipe/[id]',
  'recipe/edit/[id]',
  'discover-contexts',
  'context/[id]',
  'artifact/[token]',
];

type Route = { key: string; name: string };

/** Whether a route needs a modal. A route on top of a sheet needs one, too, or it would be hidden below the sheet. */
export const opensInModal = (routes: readonly Route[], key: string) =>
  routes
    .slice(0, routes.findIndex((route) => route.key === key) + 1)
    .some(({ name }) => SHEET_ROUTES.includes(name));
