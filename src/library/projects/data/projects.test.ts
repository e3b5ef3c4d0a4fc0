/*
 * Checks that failed, lost or contradictory responses neither repeat a change nor pass for a
 * success. The tests that need the service begin with `start`, then prepare a fault for their own
 * user or replace the next response, and compare the result with what the service or the device
 * has stored. Choosing the first file is tested without the service.
 */
import { keyValueStore } from '@/services/device/storage/keyValueStore';
import { supabase } from '@/services/session/supabase';
import { prepareService, signInNewUser } from '@/testing/testUser';
import {
  attachLibraryProject,
  changeLibraryProjectLink,
  listAttachedLibraryProjects,
} from './attachedProjects';
import {
  continueLibraryProject,
  type LibraryProject,
  listLibraryProjects,
  renameLibraryProject,
} from './libraryProjects';
import { LibraryProjectCopyConflict, resumeProjectCopy } from './projectCopy';
import { entryFile } from './projectFiles';

/**
 * Signs in a new user for each test, so that changes and faults don't carry over. `stored` is a
 * function because the record of an unfinished copy is read at several moments.
 */
async function start() {
  const user = await signInNewUser({ library: true });
  const [project] = (await listLibraryProjects('Festival')).projects;
  if (!project) throw new Error('The sample project is missing');
  return { user, project, stored: () => keyValueStore.getItem(`project-copy:${project.id}`) };
}

test('a copy keeps its id after a failure, and two simultaneous calls create only one copy', async () => {
  const { user, project, stored } = await start();
  // A status of 500 isn't a conflict, so the record with the copy's id has to survive the
  // rejection.
  await prepareService('/local/faults', {
    for: user.id,
    method: 'POST',
    path: '/api/library',
    status: 500,
    times: 2,
  });
  await expect(resumeProjectCopy(project.id, project.revision)).rejects.toThrow('Retry the same copy.');
  const { copyId } = JSON.parse((await stored()) ?? '');

  // The second id differs only in case, so both calls must share one running copy. Revision 99 has
  // no effect, because the stored revision is sent.
  const copies = [project.id, project.id.toUpperCase()].map((id) => resumeProjectCopy(id, 99));
  expect(await Promise.all(copies)).toEqual([copyId, copyId]);
  expect(await stored()).toBeNull();
  expect((await listLibraryProjects('(copy)')).projects).toHaveLength(1);
});

// The first rename raises the revision on the service, while `project` keeps the old one. Both
// later calls send that old revision and must be refused.
test('a project that has changed is neither copied nor renamed', async () => {
  const { project, stored } = await start();
  await renameLibraryProject(project, 'Regatta');
  await expect(resumeProjectCopy(project.id, project.revision)).rejects.toThrow(LibraryProjectCopyConflict);
  // A conflict also removes the record, so the next attempt can start with the current revision.
  expect(await stored()).toBeNull();
  await expect(renameLibraryProject(project, 'Again')).rejects.toThrow('This project changed. Cancel');
});

// The second call still holds the project as it was before the rename. Revision 2 in both results
// shows that the name was saved only once.
test('renaming succeeds although the response was lost, at once or with a retry', async () => {
  const { user, project } = await start();
  await prepareService('/local/faults', { for: user.id, method: 'PATCH', loseAnswer: true });
  expect(await renameLibraryProject(project, 'Regatta')).toMatchObject({ title: 'Regatta', revision: 2 });
  expect(await renameLibraryProject(project, 'Regatta')).toMatchObject({ title: 'Regatta', revision: 2 });
});

test('a chat with a project is created only once, and a project is attached, although the responses are lost', async () => {
  const { user, project } = await start();
  const loseAnswer = () =>
    prepareService('/local/faults', { for: user.id, method: 'POST', loseAnswer: true });
  await loseAnswer();
  const chatId = await continueLibraryProject(project.id);
  const { data } = await supabase.from('chats').select('id').throwOnError();
  // The user is new, so a second chat made by a retry would show up here.
  expect(data).toEqual([{ id: chatId }]);

  // The first project is already attached through the new chat. Attaching a different one makes
  // the expected two.
  const [other] = (await listLibraryProjects('')).projects.filter(({ id }) => id !== project.id);
  await loseAnswer();
  await attachLibraryProject(chatId, other?.id ?? '');
  expect(await listAttachedLibraryProjects(chatId)).toHaveLength(2);
});

// These responses arrive normally but contradict the request: they name another project or report
// the opposite state. All four error texts contain the words checked below.
test.each<[string, object, (project: LibraryProject) => Promise<unknown>]>([
  [
    'name',
    { project: { id: 'another', title: 'New', revision: 2 } },
    (it) => renameLibraryProject(it, 'New'),
  ],
  ['attachment', { attached: false }, ({ id }) => attachLibraryProject('chat', id)],
  ['primary', { primaryProjectId: 'another' }, ({ id }) => changeLibraryProjectLink('chat', id, 'primary')],
  ['detachment', { attached: true }, ({ id }) => changeLibraryProjectLink('chat', id, 'detach')],
])('a new %s counts as failed if the service responds with %j', async (_, answer, change) => {
  // Runs before `fetch` is replaced, since signing in and listing would otherwise use up the
  // single prepared response.
  const { project } = await start();
  jest.spyOn(globalThis, 'fetch').mockResolvedValueOnce(Response.json(answer));
  await expect(change(project)).rejects.toThrow('could not be confirmed');
});

// The address doesn't begin with http or https, so the site becomes null. The response has no
// `file_count`, so that and the other absent fields keep the old project's values.
test('the site in the response to a rename is checked too', async () => {
  const { project } = await start();
  const saved = { id: project.id, title: 'New', revision: 2, site: { url: 'javascript:alert(1)' } };
  jest.spyOn(globalThis, 'fetch').mockResolvedValueOnce(new Response(JSON.stringify({ project: saved })));
  expect(await renameLibraryProject(project, 'New')).toEqual({ ...project, ...saved, site: null });
});

// The rows cover the order of choice: a usual entry beats the file order, HTML beats an earlier
// Markdown file, the first of two Markdown files wins, and a stylesheet alone gives null.
test.each([
  [['src/index.html', 'index.html'], 'index.html'],
  [['docs/readme.md', 'pages/about.HTM'], 'pages/about.HTM'],
  [['a.css', 'b.markdown', 'a.md'], 'b.markdown'],
  [['a.css'], null],
])('of the files %j, %s is shown first', (paths, entry) =>
  expect(entryFile(paths.map((path) => ({ path })))).toBe(entry),
);
