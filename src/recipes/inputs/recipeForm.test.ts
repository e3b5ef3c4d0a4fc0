/*
 * Checks two rules of a recipe's form: a discard prepared before a run spares whatever was entered
 * afterwards, and an entry set to undefined gives way to the variable's default. Each test signs
 * in a new user and fills in a recipe id of its own.
 */
import { signInNewUser } from '@/testing/testUser';
import { effectiveValueOf } from '../data/recipeRuntime';
import { recipeFormOf } from './recipeForm';

test('entries are discarded after their run, unless the user has changed them since', async () => {
  await signInNewUser();
  const form = recipeFormOf('recipe');
  form.setValue('what', 'tide');
  const discard = form.prepareDiscard();
  form.setValue('what', 'tides');
  discard();
  expect(form.enteredText.snapshot()).toBe('tides');
  form.prepareDiscard()();
  expect(form.enteredText.snapshot()).toBe('');
  form.setValue('where', JSON.stringify({ version: 1, label: 'Porto', source: 'manual' }));
  expect(form.enteredText.snapshot()).toBe('Porto');
});

// Undefined removes the key, so the effective value goes from Porto back to Lisbon.
test('an emptied field counts as its default', async () => {
  await signInNewUser();
  const form = recipeFormOf('default');
  const city = { id: 'city', name: 'city', type: 'text', defaultValue: 'Lisbon' };
  const entered = () => form.entries.snapshot().values['id:city'];
  const worth = () => effectiveValueOf(city, entered());
  form.setValue('id:city', 'Porto');
  expect(worth()).toBe('Porto');
  form.setValue('id:city', undefined);
  expect([entered(), worth()]).toEqual([undefined, 'Lisbon']);
});
