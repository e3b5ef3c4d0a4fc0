/*
 * Opens a recipe either at its own address, with an id looked up in the database, or through the
 * drawer, from where it goes into the composer.
 */
import { expect, type Page } from '@playwright/test';
import { topButton } from './button';
import { readTable } from './conversation';
import { goByDrawer } from './drawer';
import type { Person } from './openAs';

export async function openPublishedRecipe(page: Page, person: Person, title: string) {
  const [recipe] = await readTable<{ id: string }>(page, person, `recipes?title=eq.${title}`);
  await page.goto(`/recipe/${recipe?.id}`);
  await expect(page.getByRole('heading', { name: title })).toBeVisible();
}

/** Puts one of the user's own recipes into the composer. The next message runs it. */
export async function chooseRecipe(page: Page, title: string) {
  await goByDrawer(page, 'Recipes');
  await topButton(page, new RegExp(`^${title}`)).click();
  await topButton(page, 'Run recipe').click();
  // This button shows that the composer holds the recipe, so a message sent after this runs it.
  await topButton(page, 'Remove recipe').waitFor();
}
