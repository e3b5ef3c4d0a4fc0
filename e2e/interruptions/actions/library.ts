/*
 * Describes three actions in the library: uploading a file, renaming a file and renaming a
 * project. Each starts with `openLibrary`, and the two renamings then go on to the item's own
 * form. Nothing is prepared with a request: the items to rename come from the user option
 * `library`, and the random text becomes the new name.
 */
import { topButton } from '../../support/button';
import { pickFiles } from '../../support/contexts';
import { goByDrawer } from '../../support/drawer';
import { followLink } from '../../support/followLink';
import type { Action, Scene } from '../action';
import { countEntries } from '../count';

async function openLibrary({ page }: Scene) {
  await followLink(page, '/');
  await goByDrawer(page, 'Library');
  // The upload button shows that the library is on the screen, so the next steps don't act on the
  // one before.
  await topButton(page, 'Upload to Library').waitFor();
}

const files = countEntries('/api/gallery/assets');

export default [
  {
    name: 'a file for the library',
    isLostOnReload: true,
    open: openLibrary,
    isSentAtOnce: true,
    isInForm: async () => false,
    // The upload starts with the choice of the file, so opening the picker belongs to `send` and
    // not to `open`. The text is the file's name, which makes the upload recognisable in the list.
    async send({ page, text }) {
      await topButton(page, /^Upload/).click();
      await pickFiles(page, { [`${text}.pdf`]: '%PDF-1.4' }, /^Files\. PDF/);
    },
    request: 'POST /api/gallery/assets/upload',
    count: files,
    failedOnce: ['offline', 'lost response', 'refused token'],
  },
  {
    name: 'a file’s new name',
    userOptions: { library: true },
    async open(scene) {
      await openLibrary(scene);
      await topButton(scene.page, /^Harbour at dusk\. /).click();
    },
    write: ({ page, text }) => page.getByRole('textbox', { name: 'Name' }).last().fill(text),
    send: ({ page }) => topButton(page, 'Save').click(),
    request: 'PATCH /api/gallery/assets',
    count: files,
    failedOnce: ['back', 'refused token'],
  },
  {
    name: 'a project’s new name',
    userOptions: { library: true },
    async open(scene) {
      await openLibrary(scene);
      await scene.page.getByRole('tab', { name: 'Projects' }).last().click();
      await topButton(scene.page, 'More options: Festival site').click();
      await topButton(scene.page, 'Rename project').click();
    },
    write: ({ page, text }) => page.getByRole('textbox', { name: 'Rename project' }).last().fill(text),
    send: ({ page }) => topButton(page, 'Save name').click(),
    request: 'PATCH /api/library/projects',
    count: countEntries('/api/library/projects'),
    failedOnce: ['another screen', 'reload'],
  },
] satisfies Action[];
