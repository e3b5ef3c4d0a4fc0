/*
 * Sends four short messages in one session and works through what the app shows after each: a
 * form, a quiz, a request for approval and a list of steps. Each part begins where the previous
 * one ended.
 */
import { say } from './kit/composer';
import { device } from './kit/device';
import { fill, layOut, openSignedIn, press, see } from './kit/walk';

test('a user answers questions with a file, takes a quiz, approves a step, and reads the steps', async () => {
  await openSignedIn();
  await say('outing');
  await see('Step 1 of 6');
  layOut();
  await press('Our own');
  await fill('Who is the skipper?', 'Ines');
  // The loop starts at 3, because step 2 was reached without “Next”.
  for (const next of [3, 4, 5, 6]) {
    await press('Next');
    // On a busy machine, the button could still belong to the previous step.
    await see(new RegExp(`^Step ${next} of`));
  }
  // Has to be set before the press, because the picker takes its files from here.
  device.toPick = [{ name: 'tickets.pdf', mimeType: 'application/pdf', content: '%PDF-1.4' }];
  await press('choose from your device');
  await see('tickets.pdf');
  for (const name of ['Next', 'Review answers', 'Book the outing']) await press(name);
  await see(/received tickets.pdf/);

  await say('quiz');
  for (const name of [/Left$/, 'Check answer', 'End quiz']) await press(name);
  await see(/You had 1 of 6 right/);

  await say('approval');
  await press('Skip this');
  await see(/nobody has heard of it/);

  await say('plan');
  await press(/^7 steps/);
  await see('Wrote files');
  await press('Tasks. Done. 6 of 6');
  await see('Count the cost');
});
