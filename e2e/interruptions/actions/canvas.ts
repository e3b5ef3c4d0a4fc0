/*
 * Describes two actions on a chat's canvas: adding a text to a document, and publishing that
 * document. Both get their chat from `openDocument`, and its id comes back as `recordId` for the
 * link and the deletion path. The edit has no `send`, since the app saves it by itself, whereas
 * publishing needs a press.
 */
import { topButton } from '../../support/button';
import { editCode, prepareCanvas } from '../../support/canvas';
import { followLink } from '../../support/followLink';
import type { Action, Scene } from '../action';
import { countInRecord } from '../count';

const openDocument = async ({ page, person }: Scene) => {
  const tabs = [{ type: 'markdown', title: 'Notes', code: '# Notes\n\nFirst thought' }];
  return (await prepareCanvas(page, person, tabs)).chatId;
};
const open = ({ page, recordId }: Scene) => followLink(page, `/?chatId=${recordId}`);

const onCanvas = {
  isOnCanvas: true,
  chatId: ({ recordId }: Scene) => recordId,
  pathToDelete: ({ recordId }: Scene) => `/api/chats/${recordId}`,
} satisfies Partial<Action>;

export default [
  {
    ...onCanvas,
    name: 'an edit on the canvas',
    failedOnce: ['reload', 'lost response'],
    prepare: openDocument,
    open,
    write: ({ page, text }) => editCode(page, (code) => `${code}\n\n${text}`),
    isInForm: ({ page, text }) => page.getByRole('dialog').getByText(text).isVisible(),
    request: 'PUT /api/chats',
    count: countInRecord((scene) => `/api/chats/${scene.recordId}/canvas`),
  },
  {
    ...onCanvas,
    name: 'a published page',
    prepare: openDocument,
    // Inside this method, `open` still means the function above, so the call doesn't recurse.
    async open(scene) {
      await open(scene);
      await topButton(scene.page, 'Share').click();
    },
    async write({ page, text }) {
      await page.getByLabel('Add a tag').fill(text);
      await page.keyboard.press('Enter');
    },
    isInForm: ({ page }) => topButton(page, 'Publish and get link').isVisible(),
    send: ({ page }) => topButton(page, 'Publish and get link').click(),
    request: 'POST /api/canvas/artifacts',
    // Counts the listed artifacts without looking for the text, so a page that was published twice
    // gives 2.
    count: async ({ sendRequest }) =>
      (await sendRequest<{ artifacts: unknown[] }>('GET', '/api/canvas/artifacts')).artifacts.length,
    failedOnce: ['lost response', 'pressed twice', 'restart while sending'],
  },
] satisfies Action[];
