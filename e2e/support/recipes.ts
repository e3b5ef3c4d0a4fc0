import { expect, type Page } from '@playwright/test';
import { readTable } from './conversation';
import type { Person } from './openAs';

export async function openPublished(page: Page, person: Person, title: string) {
  const [recipe] = await readTable<{ id: string }>(page, person, `recipes?title=eq.${title}`);
  await page.goto(`/recipe/${recipe?.id}`);
  await expect(page.getByRole('heading', { name: title })).toBeVisible();
}
