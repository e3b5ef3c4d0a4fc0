/*
 * Checks that stored answers from two tabs are combined under one message.
 */
import { noteSignedInUser } from '@/services/session/userChange';
import { addGivenAnswers, givenAnswers, loadGivenAnswers } from './givenAnswers';

test('answers that two tabs give after the same message show in both, without duplicates', async () => {
  noteSignedInUser('user');
  const first = { question: 'Which island?', answer: 'Lunna' };
  const second = { question: 'When?', answer: 'On Saturday' };
  await addGivenAnswers('chat', 'm1', [first]);

  // The isolated modules have their own state, like a second tab, so the user has to be set there
  // again.
  await jest.isolateModulesAsync(async () => {
    require('@/services/session/userChange').noteSignedInUser('user');
    const otherTab: typeof import('./givenAnswers') = require('./givenAnswers');
    await otherTab.addGivenAnswers('chat', 'm1', [second]);
  });

  // Loading twice shows that a repeated load replaces the list instead of appending to it.
  await loadGivenAnswers('chat');
  await loadGivenAnswers('chat');
  expect(givenAnswers.snapshot()).toEqual({ m1: [first, second] });
});
