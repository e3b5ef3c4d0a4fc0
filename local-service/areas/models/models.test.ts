/*
 * Checks the models that a user is offered, through the same HTTP routes and Supabase tables that
 * a client uses. The first test writes favourites and recent uses to the tables and reads them
 * back from the start-up data, so it covers the path from row to model list. The second gives a
 * user an organisation with policies and follows one blocked model through preview and saving.
 * Each test creates its own user, so they share no rows.
 */
import { testClients } from '../../testClients';

const { call, createUser, signIn } = testClients();

test('the start-up data marks the user’s favourite and recently used models', async () => {
  const user = await createUser();
  const { supabase, headers } = await signIn(user);
  const row = { user_id: user.id, model_id: 'model-2' };
  // A function, so that each use starts a new query.
  const stars = () => supabase.from('user_favorite_models');
  // Reads the model from the start-up route instead of the table, because the marks are added when
  // that list is built.
  const readModel = async () =>
    (await call('GET', '/api/user/init', undefined, headers)).body.models.find(
      ({ id }: { id: string }) => id === row.model_id,
    );

  expect((await stars().insert(row)).error).toBeNull();
  // 23505 is PostgreSQL's code for a broken unique constraint: the pair of user and model may
  // exist only once.
  expect((await stars().insert(row)).error).toMatchObject({ code: '23505' });
  // 42501 is PostgreSQL's code for missing privileges: a user can't add rows for someone else.
  expect((await stars().insert({ ...row, user_id: 'somebody' })).error).toMatchObject({ code: '42501' });
  // The second pass hits the same pair of user and model, so it has to update the row instead of
  // failing as a duplicate. The later time must win.
  for (const used_at of ['2026-12-24T09:00:00.000Z', '2026-12-25T09:00:00.000Z']) {
    const use = { ...row, used_at, use_count: 1 };
    const { error } = await supabase
      .from('user_recent_models')
      .upsert(use, { onConflict: 'user_id,model_id' });
    expect(error).toBeNull();
  }
  // The time comes back in the database's form, with microseconds and an offset, not as it was
  // sent.
  expect(await readModel()).toMatchObject({
    is_favorite: true,
    last_used_at: '2026-12-25T09:00:00.000000+00:00',
  });

  const removed = await stars()
    .delete({ count: 'exact' })
    .eq('model_id', row.model_id)
    .eq('user_id', user.id);
  expect(removed.error).toBeNull();
  expect(await readModel()).toMatchObject({ is_favorite: false });
});

test('the model setup follows the organisation’s rules, previews a draft and saves only available models', async () => {
  // One blocked model and one disabled feature, so that both kinds of policy are covered.
  const policies = [
    {
      policy_type: 'model_access',
      policy_key: 'model_blocklist',
      policy_value: { models: ['halden/summit-3'] },
    },
    { policy_type: 'feature_gate', policy_key: 'video_generation', policy_value: { enabled: false } },
  ];
  const { headers } = await signIn(await createUser({ enterprise: { policies } }));
  const read = async (query = '') =>
    (await call('GET', `/api/harness/bench?${query}`, undefined, headers)).body;
  // The same shape serves as a draft in the query and as the saved profile value.
  const pin = (model: string) => ({ effort: 'custom', roles: { driver: { model } } });
  const save = (model: string) => call('PATCH', '/api/user/profile', { harness_bench: pin(model) }, headers);

  const draft = await read(
    `effort=custom&draft=${encodeURIComponent(JSON.stringify(pin('halden/summit-3')))}`,
  );
  // The blocked model isn't an error in a preview: another one takes its place, and the role is
  // marked as overruled.
  expect(draft.preview.roles[0]).toMatchObject({ model: 'halden/swift-3', overruled: true });
  expect(draft.media.capabilities).toContainEqual(
    expect.objectContaining({ capability: 'video', off: true }),
  );
  // Searching the serialised text finds the blocked model at whatever depth it might appear.
  expect(JSON.stringify([draft.options, draft.mainModels])).not.toContain('halden/summit-3');
  // Previewing a draft must not save it.
  expect(draft.configured).toBe(false);

  // Saving is stricter than previewing: the blocked model is refused outright.
  expect((await save('halden/summit-3')).status).toBe(422);
  expect((await save('orrery/atlas-2')).status).toBe(200);
  // Without a query, the saved level applies. The pinned model shows up at "custom" only, while
  // "savings" keeps a model of its own.
  expect(await read()).toMatchObject({
    effort: 'custom',
    configured: true,
    mainModels: { custom: { model: 'orrery/atlas-2' }, savings: { model: 'orrery/pocket-2' } },
  });
});
