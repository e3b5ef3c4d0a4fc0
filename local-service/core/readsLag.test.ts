/*
 * Checks what a user with a read lag sees, through both the table API and the app's own API, while
 * changes act on current data. Each test makes its own users, because a lag is stored per user.
 * Old data can be expected only within `LAG` of a change, so those checks follow it directly, and
 * polling loops then wait until the lag has passed.
 */
import { testClients } from '../testClients';

const { call, createUser, signIn } = testClients();

/** Long enough for a busy machine to finish its reads in time. */
const LAG = 1500;

/** Creates a user with a new chat. `titleOn` reads the chat's title on one of the user's devices. */
async function makeChat(options: object) {
  const user = await createUser(options);
  const { headers, supabase } = await signIn(user);
  const { body } = await call('POST', '/api/chats', { title: 'Harbour' }, headers);
  const { id } = body.chat;

  const titleOn = async (device = supabase) => {
    const { data } = await device.from('chats').select('title').eq('id', id);
    return data?.[0]?.title;
  };
  const waitFor = async (title?: string) => {
    // Passing undefined waits until the chat is gone, because `titleOn` then has no row to take a
    // title from.
    while ((await titleOn()) !== title);
  };
  const rename = (title: string) =>
    supabase.from('chats').update({ title }).eq('id', id).select('title').single();
  return { user, headers, id, titleOn, waitFor, rename };
}

test('a user reads outdated data after creating, renaming or deleting, on every device', async () => {
  const { user, headers, id, titleOn, waitFor, rename } = await makeChat({ readsLag: LAG });
  const { supabase: otherDevice } = await signIn(user);
  const shares = () => call('GET', `/api/chats/${id}/share`, undefined, headers);

  expect(await titleOn()).toBeUndefined();
  expect((await shares()).status).toBe(404);
  await waitFor('Harbour');
  expect((await shares()).status).toBe(200);

  // A change applies to the current data, and returns it.
  expect((await rename('Pier')).data).toEqual({ title: 'Pier' });
  // Both devices lag, because the lag is stored under the user's id, which both tokens carry.
  expect(await Promise.all([titleOn(), titleOn(otherDevice)])).toEqual(['Harbour', 'Harbour']);
  await waitFor('Pier');

  const remove = () => call('DELETE', `/api/chats/${id}`, undefined, headers);
  expect((await remove()).status).toBe(200);
  expect(await titleOn()).toBe('Pier');
  // A DELETE isn't a read, so it finds the chat already gone while `titleOn` still sees it.
  expect((await remove()).status).toBe(404);
  await waitFor(undefined);
});

test('reading outdated data doesn’t undo later changes', async () => {
  const { headers } = await signIn(await createUser({ workspace: true, readsLag: LAG }));
  const { projects } = (await call('GET', '/api/projects', undefined, headers)).body;
  const path = `/api/projects/${projects.at(-1).id}/comments`;
  const comments = async () => (await call('GET', path, undefined, headers)).body.comments;

  await call('POST', path, { body: 'Bring the charts' }, headers);
  expect(await comments()).toEqual([]);
  while ((await comments()).length === 0);
  // Would fail if a lagging read had stored its old, empty list over the new comment.
  expect(await comments()).toEqual([expect.objectContaining({ body: 'Bring the charts' })]);
});

test('one of two replicas can be up to date', async () => {
  const { titleOn } = await makeChat({ readsLag: LAG, readsAlternate: true });
  // The reads must run in turn: the first gets current data and marks the address, the second uses
  // up the mark and looks 1500 ms back, before the chat existed, and the third starts over.
  const seen = [await titleOn(), await titleOn(), await titleOn()];
  expect(seen).toEqual(['Harbour', undefined, 'Harbour']);
});

test('other users read current data, and so does a user whose lag is set to 0', async () => {
  const [late, prompt] = await Promise.all([makeChat({ readsLag: LAG }), makeChat({})]);
  expect(await Promise.all([late.titleOn(), prompt.titleOn()])).toEqual([undefined, 'Harbour']);
  await call('PUT', '/local/reads-lag', { for: late.user.id, readsLag: 0 });
  expect(await late.titleOn()).toBe('Harbour');
});
