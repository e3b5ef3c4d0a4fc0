import { canvasPage, prepareCanvas } from '../support/canvas';
import { expect, test } from '../test';

const CODE = `<h1>Tides</h1><p id="out"></p><script>
const { ai } = marrowtide;
Promise.all([ai.listContexts(), ai.listMeetings(), ai.chat({ message: 'Hi' })]).then(
  ([contexts]) => { out.textContent = contexts[0].name; },
  ({ code }) => { out.textContent = 'Without you: ' + code; },
);
</script>`;

test('a page gets what is the user’s only when they allow it', async ({ page, open, look }) => {
  const person = await open('/', { contexts: true });
  const { address } = await prepareCanvas(page, person, [{ type: 'html', title: 'Tide table', code: CODE }]);
  const frame = canvasPage(page, 'Tide table');
  await page.goto(address);
  await expect(page.getByText('Allow “Tide table” to do this?')).toBeVisible();
  await look('question');
  await page.getByRole('button', { name: 'Don’t allow' }).click();
  await expect(frame.getByText('Without you: NO_AUTH')).toBeVisible();

  await page.goto(address);
  await page.getByRole('button', { name: 'Allow', exact: true }).click();
  await expect(frame.getByText('Harbour festival')).toBeVisible();
});
