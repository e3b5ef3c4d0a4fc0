import { signInNewUser } from '@/testing/testUser';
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
});
