import { topButton } from '../../support/button';
import { editByHand, prepareCanvas } from '../../support/canvas';
import { followLink } from '../../support/followLink';
import type { Action, Scene } from '../action';
import { record } from '../count';

const openDocument = async ({ page, person }: Scene) => {
  const tabs = [{ type: 'markdown', title: 'Notes', code: '# Notes\n\nFirst thought' }];
  return (await prepareCanvas(page, person, tabs)).chatId;
};
const open = ({ page, record }: Scene) => followLink(page, `/?chatId=${record}`);

const onCanvas = {
  isOnCanvas: true,
  chat: ({ record }: Scene) => record,
  thing: ({ record }: Scene) => `/api/chats/${record}`,
} satisfies Partial<Action>;

export default [
  {
    ...onCanvas,
    name: 'an edit on the canvas',
    failedOnce: ['reload', 'lost answer'],
    prepare: openDocument,
    open,
    write: ({ page, text }) => editByHand(page, (code) => `${code}\n\n${text}`),
    isInForm: ({ page, text }) => page.getByRole('dialog').getByText(text).isVisible(),
    request: 'PUT /api/chats',
    count: record((scene) => `/api/chats/${scene.record}/canvas`),
  },
  {
    ...onCanvas,
    name: 'a published page',
    prepare: openDocument,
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
    count: async ({ ask }) =>
      (await ask<{ artifacts: unknown[] }>('GET', '/api/canvas/artifacts')).artifacts.length,
    failedOnce: ['lost answer', 'pressed twice', 'cut off'],
  },
] satisfies Action[];
