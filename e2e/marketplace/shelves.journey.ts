/*
 * Browser tests of the marketplace, which walk through its tabs of recipes, contexts and assets
 * and through the shelf of an organisation. The tests work through accessible names, with `tab` to
 * change the shelf and `filter` to change the sorting or the category. Failures and delays come in
 * two ways: `prepare` registers one at the local service for the person that `open` returned,
 * while `page.route` answers in the browser. Both have to be in place before the click that causes
 * the request.
 */
import type { Page } from '@playwright/test';
import { button, topButton } from '../support/button';
import { scrollTo } from '../support/scrollTo';
import { expect, test } from '../test';

const tab = (page: Page, name: string) => page.getByRole('tab', { name, exact: true });

/**
 * Opens the sheet, changes one setting and closes the sheet again. `name` goes into a regular
 * expression unescaped: “Sort” becomes /^Sort\. /, which matches a button by its setting whatever
 * value follows.
 */
async function filter(page: Page, name: string, choice: string) {
  await button(page, 'Filters and sorting').click();
  await topButton(page, new RegExp(`^${name}\\. `)).click();
  await page.getByRole('radio', { name: choice, exact: true }).click();
  await button(page, 'Done').click();
  // Until the sheet has gone, it could take the caller's next click.
  await expect(page.getByRole('dialog')).toHaveCount(0);
}

test('recipes are paged, filtered and searched, and one is added to the favorites after a failure, and opened', async ({
  page,
  open,
  prepare,
  look,
}) => {
  const person = await open('/discover-contexts');
  await expect(page).toHaveURL('/marketplace');
  await expect(button(page, /^Recipe: /).first()).toBeVisible();
  await look('recipes');
  await filter(page, 'Sort', 'Popular');
  await scrollTo(page, button(page, /^Recipe: Workshop newsletter/));
  await tab(page, 'Favorites').click();
  await expect(page.getByText('No favorite recipes yet')).toBeVisible();

  await tab(page, 'Public').click();
  await filter(page, 'Category', 'Research');
  // The spaces around the word must not spoil the search, and the category stays in force.
  await page.getByLabel('Search Recipes…').fill(' bakery ');
  await expect(button(page, /^Recipe: /)).toHaveCount(1);
  // The fault hits one request, so the retry succeeds without removing it.
  await prepare('POST', 'faults', {
    for: person.id,
    method: 'POST',
    path: '/backend/sg/rest/v1/recipe_favorites',
    status: 500,
  });
  await button(page, 'Favorite: Bakery price check').click();
  await expect(page.getByText('Failed to update favorite status')).toBeVisible();
  await look('failed heart');
  await button(page, 'Retry').click();
  // The new name could appear before the service has stored the change, so this also waits for the
  // end of the request.
  await expect(button(page, 'Unfavorite: Bakery price check')).not.toHaveAttribute('aria-busy');
  await tab(page, 'Favorites').click();
  await button(page, /^Recipe: Bakery price check/).click();
  await expect(page).toHaveURL(/\/recipe\//);
});

test('contexts are paged, filtered and searched, and one is added to the favorites and opened', async ({
  page,
  open,
  prepare,
  look,
}) => {
  const person = await open('/marketplace');
  await tab(page, 'Contexts').press('Enter');
  await expect(button(page, /^Context: Coastal navigation/)).toBeVisible();
  await expect(tab(page, 'Contexts')).toBeFocused();
  await look('contexts');
  await scrollTo(page, button(page, /^Context: Bakery handbook/));
  await filter(page, 'Category', 'Finance');
  // Without the delay, the answer could arrive before the progress bar is seen.
  await prepare('POST', 'faults', { for: person.id, path: '/api/contexts/community', delay: 1500 });
  await page.getByLabel('Search Contexts…').fill('garden');
  await expect(page.getByRole('progressbar', { name: 'Loading' })).toBeVisible();
  await expect(button(page, /^Context: /)).toHaveCount(1);
  await button(page, 'Add to favorites: Garden bookkeeping').click();
  await expect(button(page, 'Remove from favorites: Garden bookkeeping')).not.toHaveAttribute('aria-busy');
  // Otherwise the single context below could result from the search instead of the favorites.
  await button(page, 'Clear filters').click();
  await tab(page, 'Favorites').click();
  await expect(button(page, /^Context: /)).toHaveCount(1);
  await button(page, 'Context: Garden bookkeeping. 4 docs').click();
  await expect(page.getByRole('heading', { name: 'Garden bookkeeping' })).toBeVisible();
});

test('assets load after a failure, and are sorted, paged, searched and opened', async ({
  page,
  open,
  look,
}) => {
  await open('/marketplace');
  await page.route('**/canvas/artifacts/public*', (route) => route.fulfill({ status: 500 }));
  await tab(page, 'Assets').click();
  await expect(page.getByText('Couldn’t load the marketplace.')).toBeVisible();
  await page.unrouteAll();
  await button(page, 'Retry').click();
  await expect(button(page, 'Harbour weather board. 1.2K views')).toBeVisible();
  await look('assets');
  await filter(page, 'Sort', 'Newest');
  await scrollTo(page, button(page, /^Ferry pennant/));
  await page.getByLabel('Search Assets…').fill('island knot');
  await expect(button(page, / views$/)).toHaveCount(1);
  await button(page, /^Island knot quiz/).click();
  await expect(button(page, 'Open artifact')).toBeVisible();
});

test('each tab shows a member of an organisation what is shared with it', async ({ page, open, look }) => {
  await open('/marketplace', { enterprise: { name: 'Harbour & Hale' } });
  await tab(page, 'Harbour & Hale').click();
  // A list of one pattern also requires that there is only one recipe.
  await expect(button(page, /^Recipe: /)).toHaveText([/Handover note/]);
  await look('enterprise');
  await tab(page, 'Contexts').click();
  await expect(page.getByText('Nothing has been shared with your enterprise yet.')).toBeVisible();
  await tab(page, 'Assets').click();
  await expect(button(page, / views$/)).toHaveText([/Crew roster/]);
});
