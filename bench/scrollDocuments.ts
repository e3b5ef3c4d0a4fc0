import { expect, type Page } from '@playwright/test';
import { openContext } from '../e2e/support/contexts';
import { openAs } from '../e2e/support/openAs';
import type { App } from './apps';
import { onPhoneScreen } from './openPage';
import { meterScrolling } from './pageWork';

const [FEW, MANY] = [50, 2000];
/** Small enough that a round, which begins at the end of the list, doesn't reach the start of the short one. */
const STEP_POINTS = 120;

/** Loads all documents of the context, and then measures scrolling. */
async function scrollDocuments(page: Page, context: string, count: number) {
  await openContext(page, context, 'Documents');
  const list = page.getByTestId('documents');
  await expect(async () => {
    await list.evaluate((element) => element.scrollBy(0, 1e7));
    await expect(list.locator(`[aria-label="Preview Note ${count}.txt"]`)).toBeVisible({ timeout: 100 });
  }).toPass({ intervals: [10], timeout: 120_000 });
  const work = await meterScrolling(list, STEP_POINTS);
  await page.goBack();
  return work;
}

/**
 * Measures both in one page, the long list first. Loading it warms up the JavaScript engine, so a new page with the
 * short list would seem slower than it is.
 */
async function compareIn(page: Page) {
  const user = await page.request.post('/local/users', { data: { documents: MANY, otherDocuments: FEW } });
  await openAs(page, await user.json(), '/projects');
  const many = await scrollDocuments(page, 'Logbooks', MANY);
  return (100 * many) / (await scrollDocuments(page, 'Diaries', FEW));
}

/** Returns how much work it is to scroll with 2,000 documents, in per cent of the work with 50. */
export const manyDocumentsAgainstFew = async (app: App) =>
  app.isBare ? Number.NaN : onPhoneScreen(app, compareIn);
