/*
 * Deletes a chat behind the back of the page that shows its document, then edits that document.
 * Accepting the offer to keep it in a new chat has to end in a saved document.
 */
import { topButton } from '../support/button';
import { codeEditor, editCode, expectSaveStatus, prepareCanvas } from '../support/canvas';
import { expect, test } from '../test';

const MENU = { type: 'markdown', title: 'Menu', code: 'Bread' };

test('if another device deletes a chat while its document is edited, the document moves to a new chat', async ({
  page,
  open,
  look,
}) => {
  const canvas = await prepareCanvas(page, await open('/', { pace: 0 }), [MENU]);
  await page.goto(canvas.address);
  await topButton(page, 'Edit').waitFor();
  await canvas.deleteChat();
  await editCode(page, (code) => `${code} and salt`);

  const question = page.getByRole('dialog', { name: 'This chat was deleted' });
  await expect(question).toContainText('“Menu”');
  await look('deleted chat');
  await page.waitForTimeout(1000);
  await topButton(page, 'Keep in a new chat').click();
  await expect(question).toBeHidden();

  await expectSaveStatus(page, 'Saved');
  await topButton(page, 'Edit').click();
  // 'Bread' plus the edit gives 'Bread and salt', so words typed after the deletion must survive
  // the move.
  await expect(codeEditor(page)).toHaveValue('Bread and salt');
});
