/** Phones draw these as sheets, each in a window of its own. */
export const SHEET_ROUTES = [
  'recipe/[id]',
  'recipe/edit/[id]',
  'discover-contexts',
  'context/[id]',
  'artifact/[token]',
];

type Route = { key: string; name: string };

/** Whatever is opened over a sheet stands in a window too, or it would lie beneath. */
export const standsInWindow = (routes: readonly Route[], key: string) =>
  routes
    .slice(0, routes.findIndex((route) => route.key === key) + 1)
    .some(({ name }) => SHEET_ROUTES.includes(name));
