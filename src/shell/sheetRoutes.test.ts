import { standsInWindow } from './sheetRoutes';

const routes = ['(tabs)', 'notifications', 'context/[id]', 'context/[id]/brand-kit', 'meeting/[id]'].map(
  (name) => ({ key: `${name}-1`, name }),
);

test('a sheet and whatever is opened over it stand in windows', () => {
  expect(routes.filter(({ key }) => standsInWindow(routes, key))).toEqual(routes.slice(2));
});
