/*
 * Measures how long a key press takes in a large document on the canvas, and fails if the text was
 * not saved or if typing drew a message row.
 */
import type { Page } from '@playwright/test';
import { countDraws, takeDraws } from '../e2e/countDraws';
import { topButton } from '../e2e/support/button';
import { canvasPage, chooseView, prepareCanvas } from '../e2e/support/canvas';
import { openAs } from '../e2e/support/openAs';
import type { App } from './apps';
import { onPhoneScreen } from './openPage';

const TYPED = 'The quick brown fox jumps over the lazy dog. '.repeat(2);
/**
 * Each paragraph has 5 × 40 characters and two line breaks, so 985 of them make 198,970
 * characters.
 */
const code = `${'A calm day, with **seals** on the sand. '.repeat(5)}\n\n`.repeat(985);

async function typeInDocument(page: Page) {
  // `tsx` compiles functions so that they call `__name`, which the page lacks.
  await page.addInitScript('globalThis.__name = (named) => named');
  await countDraws(page);
  const person = await (await page.request.post('/local/users', { data: { pace: 0 } })).json();
  const canvas = await prepareCanvas(page, person, [{ type: 'markdown', title: 'Logbook', code }], 10);
  await openAs(page, person, canvas.address);
  await topButton(page, 'Edit').click();
  await chooseView(page, 'Preview');
  await canvasPage(page, 'Document editor').getByText('A calm day').first().click();
  // Proves that the counter works, and empties it. Without this, a count of zero after the typing
  // would mean nothing.
  if ((await takeDraws(page)).messages === 0) throw new Error('No message row was ever counted.');

  const start = performance.now();
  await page.keyboard.type(TYPED);
  // Taken before the wait for “Saved”, so that wait is not part of the figure.
  const took = performance.now() - start;
  await page.getByRole('status').getByText('Saved').waitFor();
  if (!(await canvas.savedCode()).includes(TYPED.trim())) throw new Error('What was typed was not saved.');
  if ((await takeDraws(page)).messages > 0) throw new Error('Typing in the canvas drew a message row.');
  return took / TYPED.length;
}

export const timeTyping = async (app: App) => (app.isBare ? Number.NaN : onPhoneScreen(app, typeInDocument));
