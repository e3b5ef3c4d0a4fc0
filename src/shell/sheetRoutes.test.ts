/*
 * Checks which routes of a stack open in modals.
 */
import { opensInModal } from './sheetRoutes';

const routes = ['(tabs)', 'notifications', 'context/[id]', 'context/[id]/brand-kit', 'meeting/[id]'].map(
  (name) => ({ key: `${name}-1`, name }),
);

// `context/[id]`, at index 2, is the lowest sheet, so the routes from there up match.
test('a sheet and every route on top of it open in modals', () => {
  expect(routes.filter(({ key }) => opensInModal(routes, key))).toEqual(routes.slice(2));
});
