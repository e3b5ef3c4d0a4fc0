import { noteSignedInUser } from '@/services/session/userChange';
import { givenAnswers, keepGivenAnswers, loadGivenAnswers } from './givenAnswers';

test('what two tabs answer after the same message stands in both, once', async () => {
  noteSignedInUser('user');
  const first = { question: 'Which island?', answer: 'Lunna' };
  const second = { question: 'When?', answer: 'On Saturday' };
  await keepGivenAnswers('chat', 'm1', [first]);

  await jest.isolateModulesAsync(async () => {
    require('@/services/session/userChange').noteSignedInUser('user');
    const otherTab: typeof import('./givenAnswers') = require('./givenAnswers');
    await otherTab.keepGivenAnswers('chat', 'm1', [second]);
  });

  await loadGivenAnswers('chat');
  await loadGivenAnswers('chat');
  expect(givenAnswers.snapshot()).toEqual({ m1: [first, second] });
});
