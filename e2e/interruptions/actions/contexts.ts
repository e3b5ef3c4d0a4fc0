/*
 * Describes what a user does with contexts: creating one, commenting, adding documents and live
 * sources, and editing its instructions, sharing and brand kit. Apart from the first, the actions
 * spread `ofContext`, which finds the context "Harbour festival" and passes its id on as
 * `recordId`. They override parts of it where a form needs more, and mostly open their forms with
 * `openTab`. Three of them also describe a change from another device, which has to survive the
 * user's own.
 */
import type { Page } from '@playwright/test';
import { topButton } from '../../support/button';
import { pickFiles } from '../../support/contexts';
import { followLink } from '../../support/followLink';
import type { Action, Scene } from '../action';
import { countEntries, countInRecord } from '../count';

/**
 * Without `exact`, "Name" would also match "Document name". `last()` takes the field that comes
 * last in the page, as screens below may have one with the same name.
 */
const field = (page: Page, name: string) => page.getByRole('textbox', { name, exact: true }).last();

/** Opens a tab of the context "Harbour festival", and presses these buttons. */
const openTab =
  (tab: string, ...buttons: string[]) =>
  async ({ page }: Scene) => {
    await followLink(page, '/contexts');
    await topButton(page, /^Harbour festival/).click();
    await page.getByRole('tab', { name: tab }).last().click();
    // Pressed one after another, since a button may only appear after the one before it: for the
    // brand kit, "Edit Brand Kit" comes first and then "Voice".
    for (const name of buttons) await topButton(page, name).click();
  };

const ofContext = {
  userOptions: { contexts: true },
  // Creates nothing itself. It looks up the context by its name, so `userOptions` has to provide
  // one called "Harbour festival".
  async prepare({ sendRequest }: Scene) {
    const { projects } = await sendRequest<{ projects: { id: string; name: string }[] }>(
      'GET',
      '/api/projects',
    );
    return projects.find(({ name }) => name === 'Harbour festival')?.id ?? '';
  },
  request: 'POST /api/projects',
  pathToDelete: ({ recordId: id }: Scene) => `/api/projects/${id}`,
};
const documents = countEntries((scene) => `/api/projects/${scene.recordId}/documents`);

export default [
  {
    name: 'a new context',
    // The button is found under either of its two labels. `isVisible` answers at once instead of
    // waiting for the form.
    async open({ page }) {
      await followLink(page, '/contexts');
      // The form may still be open below another screen.
      if (!(await field(page, 'Name').isVisible()))
        await topButton(page, /^(New context|Create your first context)/).click();
    },
    write: ({ page, text }) => field(page, 'Name').fill(text),
    send: ({ page }) => topButton(page, 'Create context').click(),
    request: 'POST /api/projects',
    count: countEntries('/api/projects'),
    failedOnce: ['lost response', 'pressed twice', 'restart while sending'],
  },
  {
    ...ofContext,
    name: 'a comment',
    open: openTab('Discussion'),
    write: ({ page, text }) => field(page, 'Add a comment').fill(text),
    send: ({ page }) => topButton(page, 'Post comment').click(),
    count: countEntries((scene) => `/api/projects/${scene.recordId}/comments`),
    failedOnce: ['another screen', 'reload', 'restart while sending'],
  },
  {
    ...ofContext,
    name: 'a pasted text',
    async open(scene) {
      await openTab('Documents')(scene);
      // The form opens by itself if it has an unsent text.
      if (!(await field(scene.page, 'Document name').isVisible()))
        await topButton(scene.page, 'Add text').click();
    },
    // The random text becomes the document's name. The body is the same each time, so only the
    // name tells this document from others.
    async write({ page, text }) {
      await field(page, 'Document name').fill(text);
      await field(page, 'Paste or write the text').fill('Twice around the island.');
    },
    send: ({ page }) => topButton(page, 'Add document').click(),
    count: documents,
    failedOnce: ['lost response', 'restart while sending'],
  },
  {
    ...ofContext,
    name: 'an uploaded document',
    isLostOnReload: true,
    open: openTab('Documents'),
    isSentAtOnce: true,
    isInForm: async () => false,
    // Choosing the file already sends it, so there is no `write`. The text is the file's name:
    // "abc" would give "abc.md".
    send: ({ page, text }) => pickFiles(page, { [`${text}.md`]: '# Rules' }),
    count: documents,
    failedOnce: ['lost response'],
  },
  {
    ...ofContext,
    name: 'a live source',
    open: openTab('Live Data', 'Add live source'),
    // The text makes the address unique. Waiting for "Add source" means that the address has been
    // checked before an interruption begins.
    async write({ page, text }) {
      await field(page, 'Web address').fill(`https://harbour.example/${text}`);
      await topButton(page, 'Check address').click();
      await topButton(page, 'Add source').waitFor();
    },
    // After an interruption, the form may be back at an unchecked address. The check is then
    // repeated, and the click waits until "Add source" appears.
    async send({ page }) {
      const add = topButton(page, 'Add source');
      if (!(await add.isVisible())) await topButton(page, 'Check address').click();
      await add.click();
    },
    request: 'POST /api/contexts',
    count: countEntries((scene) => `/api/contexts/${scene.recordId}/live-sources`),
    failedOnce: ['restart while sending'],
  },
  {
    ...ofContext,
    name: 'an instruction',
    failedOnce: ['reload'],
    open: openTab('Instructions', 'Instructions', 'Add instruction'),
    write: ({ page, text }) => field(page, 'Instruction 1').fill(text),
    send: ({ page }) => topButton(page, 'Save').click(),
    request: 'PATCH /api/projects',
    count: countInRecord((scene) => `/api/projects/${scene.recordId}`),
    changeElsewhere: {
      // Sends a whole list with a single entry, so the other device writes to the same list as the
      // user.
      change: ({ sendRequest, recordId: id }) =>
        sendRequest('PATCH', `/api/projects/${id}`, { instructions_list: ['Theirs, and good'] }),
      isStillThere: async ({ sendRequest, recordId: id }) =>
        JSON.stringify(await sendRequest('GET', `/api/projects/${id}`)).includes('Theirs, and good'),
    },
  },
  {
    ...ofContext,
    name: 'the publishing of a context',
    failedOnce: ['changed elsewhere'],
    // Publishes the context as unlisted beforehand, so that the user changes existing sharing
    // instead of starting it.
    async prepare(scene) {
      const id = await ofContext.prepare(scene);
      await scene.sendRequest('PATCH', `/api/projects/${id}/publish`, { visibility: 'unlisted' });
      return id;
    },
    async open(scene) {
      // A form that is still open is left alone, together with what it contains.
      if (await field(scene.page, 'Tagline').isVisible()) return;
      await openTab('Overview', 'Manage sharing')(scene);
    },
    write: ({ page, text }) => field(page, 'Tagline').fill(text),
    send: ({ page }) => topButton(page, 'Update sharing').click(),
    request: 'PATCH /api/projects',
    count: countInRecord((scene) => `/api/projects/${scene.recordId}`),
    changeElsewhere: {
      // Changes the visibility from "unlisted" to "private" and adds a description, but leaves the
      // tagline to the user.
      change: ({ sendRequest, recordId: id }) =>
        sendRequest('PATCH', `/api/projects/${id}/publish`, { visibility: 'private', description: 'Theirs' }),
      // Both values have to be there. If the user's save brought "unlisted" back, the surviving
      // description wouldn't be enough.
      async isStillThere({ sendRequest, recordId: id }) {
        const stored = JSON.stringify(await sendRequest('GET', `/api/projects/${id}`));
        return stored.includes('"visibility":"private"') && stored.includes('Theirs');
      },
    },
  },
  {
    ...ofContext,
    name: 'a field of the brand kit',
    failedOnce: ['changed elsewhere', 'lost response'],
    // Stores a brand kit first, because `open` presses "Edit Brand Kit".
    async prepare(scene) {
      const id = await ofContext.prepare(scene);
      await scene.sendRequest('PUT', `/api/contexts/${id}/brand-kit`, { name: 'Harbour' });
      return id;
    },
    open: openTab('Brand Kit', 'Edit Brand Kit', 'Voice'),
    // There is no `send`, as the app saves this field by itself.
    write: ({ page, text }) => field(page, 'Example copy').fill(text),
    request: 'PUT /api/contexts',
    count: countInRecord((scene) => `/api/contexts/${scene.recordId}/brand-kit`),
    changeElsewhere: {
      change: ({ sendRequest, recordId: id }) =>
        sendRequest('PUT', `/api/contexts/${id}/brand-kit`, {
          name: 'Their name',
          voice: { tone: ['Their tone'] },
        }),
      // The name is at the top level and the tone inside `voice`. A save that kept the name but
      // replaced `voice` as a whole would fail here.
      async isStillThere({ sendRequest, recordId: id }) {
        const stored = JSON.stringify(await sendRequest('GET', `/api/contexts/${id}/brand-kit`));
        return stored.includes('Their name') && stored.includes('Their tone');
      },
    },
  },
] satisfies Action[];
