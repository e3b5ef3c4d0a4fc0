import { testClients } from '../../testClients';

const { call, createUser, signIn } = testClients();

test('the models a user starred and used are marked in the start-up data', async () => {
  const user = await createUser();
  const { supabase, headers } = await signIn(user);
  const row = { user_id: user.id, model_id: 'model-2' };
  const stars = () => supabase.from('user_favorite_models');
  const readModel = async () =>
    (await call('GET', '/api/user/init', undefined, headers)).body.models.find(
      ({ id }: { id: string }) => id === row.model_id,
    );

  expect((await stars().insert(row)).error).toBeNull();
  expect((await stars().insert(row)).error).toMatchObject({ code: '23505' });
  expect((await stars().insert({ ...row, user_id: 'somebody' })).error).toMatchObject({ code: '42501' });
  for (const used_at of ['2026-12-24T09:00:00.000Z', '2026-12-25T09:00:00.000Z']) {
    const use = { ...row, used_at, use_count: 1 };
    const { error } = await supabase
      .from('user_recent_models')
      .upsert(use, { onConflict: 'user_id,model_id' });
    expect(error).toBeNull();
  }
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
