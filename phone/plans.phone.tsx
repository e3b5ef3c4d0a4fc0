/*
 * Goes through two plans in one chat: the media steps of the first are opened one after the other,
 * and the second is made from an answer, edited and run. `say` sends the word that brings each
 * plan.
 */
import { say } from './kit/composer';
import { fill, openSignedIn, press, see } from './kit/walk';

test('a user opens media steps, answers the questions for a plan, edits a step and runs the plan', async () => {
  await openSignedIn();
  await say('trailer');
  await see('Run plan');
  for (const title of ['Paint a still', 'Record the narrator', 'Film the opening', 'Put the voice']) {
    await press(new RegExp(`^${title}`));
  }
  await see('Replace video audio');

  await say('roadmap');
  await press('A family');
  // One answer is enough to go on: the button counts 1 of 3.
  await press('Generate plan (1/3)');
  await press('Edit step 2: Find boats for sale');
  await fill('Title', 'Find a boat');
  await press('Save');
  await see('Find a boat');
  await press('Run plan');
  await press('Continue with defaults');
  await see(/is worked out/);
});
