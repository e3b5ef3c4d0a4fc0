import { signInNewUser } from '@/testing/testUser';
import { worthOf } from '../data/recipeRuntime';
import { recipeFormOf } from './recipeForm';

test('what a run has taken is discarded later, unless its user has gone on writing', async () => {
  await signInNewUser();
  const form = recipeFormOf('recipe');
  form.setValue('what', 'tide');
  const discard = form.discardLater();
  form.setValue('what', 'tides');
  discard();
  expect(form.written.snapshot()).toBe('tides');
  form.discardLater()();
  expect(form.written.snapshot()).toBe('');
  form.setValue('where', JSON.stringify({ version: 1, label: 'Porto', source: 'manual' }));
  expect(form.written.snapshot()).toBe('Porto');
});

test('a field that is emptied is worth its default', async () => {
  await signInNewUser();
  const form = recipeFormOf('default');
  const city = { id: 'city', name: 'city', type: 'text', defaultValue: 'Lisbon' };
  const entered = () => form.input.snapshot().values['id:city'];
  const worth = () => worthOf(city, entered());
  form.setValue('id:city', 'Porto');
  expect(worth()).toBe('Porto');
  form.setValue('id:city', undefined);
  expect([entered(), worth()]).toEqual([undefined, 'Lisbon']);
});
