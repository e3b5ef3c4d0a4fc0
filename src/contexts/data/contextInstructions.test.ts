/*
 * Tests how a context's instructions are saved from a form with unsent changes. `openForm` signs
 * in a new user, opens the form for the first context, and returns it with helpers that save it
 * and read the stored list. In one test the stored list changes before the save, and in the other
 * it is replaced by a single older text.
 */
import { callApi } from '@/services/callApi';
import { asRecord, asRecords, asText } from '@/services/parse';
import { apiPath } from '@/services/requests';
import { unsentForm } from '@/services/unsent';
import { signInNewUser } from '@/testing/testUser';
import { INSTRUCTIONS_FORM, readInstructionsForm, saveInstructions } from './contextInstructions';
import { projectPath } from './ownContexts';

async function openForm() {
  await signInNewUser({ contexts: true });
  const [id = ''] = await callApi(apiPath`projects`, {
    parse: (answer) => asRecords(asRecord(answer).projects, (project) => asText(project.id) ?? ''),
  });
  const form = unsentForm<{ items: string[] }>(id, INSTRUCTIONS_FORM);
  return {
    id,
    form,
    // Asks the service, so the tests compare what was really stored and not what the form holds.
    readStored: async () => asRecord((await callApi(projectPath(id))).project).instructions_list,
    save: () =>
      form.save(
        ({ items }) => saveInstructions(id, items),
        () => '',
        { loadLatest: () => readInstructionsForm(id) },
      ),
  };
}

test('if a colleague’s instruction leaves no room for all, the user chooses', async () => {
  const { id, form, readStored, save } = await openForm();
  const mine = ['1', '2', '3', '4', '5'];
  form.change({ items: mine }, { items: [] });
  // Changes the list behind the form's back, which still assumes an empty one.
  await callApi(projectPath(id), { method: 'PATCH', body: { instructions_list: ['Theirs'] } });
  expect(await save()).toBe(false);
  expect(await readStored()).toEqual(['Theirs']);
  // Five of mine and one of theirs are too many, so nothing is stored, and the form holds all six
  // for the user to choose from.
  expect(form.store.snapshot().changes.items).toEqual([...mine, 'Theirs']);

  // With 'Theirs' in the second argument, the form knows that the user has seen it. Its absence
  // from the new list is then a removal, and the save replaces it.
  form.change({ items: mine }, { items: ['Theirs'] });
  expect(await save()).toBe(true);
  expect(await readStored()).toEqual(mine);
});

test('an older context with a single text keeps it at the first save', async () => {
  const { form, readStored, save } = await openForm();
  const { fetch } = globalThis;
  // Only the next request gets the altered response. Later ones reach the real `fetch`.
  jest.spyOn(globalThis, 'fetch').mockImplementationOnce(async (...request) => {
    const { project } = await (await fetch(...request)).json();
    // JSON leaves out undefined fields, so the list is missing and `readContext` falls back to the
    // single text.
    return Response.json({ project: { ...project, instructions_list: undefined, instructions: 'Older' } });
  });
  form.change({ items: ['Older', 'New'] }, { items: ['Older'] });
  expect(await save()).toBe(true);
  expect(await readStored()).toEqual(['Older', 'New']);
});
