/*
 * Hands `weighScripts` the steps of the visit: loading the start page, then opening the sign-in
 * form.
 */
import { openSignInForm } from '../../e2e/test';
import { weighScripts } from '../openPage';
import type { Row } from '../Row';

const row: Row = {
  name: 'scripts up to the sign-in form, gzip',
  unit: 'kB',
  runs: 1,
  measure: (app) =>
    weighScripts(app, async (page) => {
      await page.goto('/');
      await openSignInForm(page);
    }),
};
export default row;
