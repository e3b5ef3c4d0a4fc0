/*
 * Checks that a message stays known as containing pasted text after a restart, which is imitated
 * by loading the module a second time.
 */
import { wait } from '@/services/timing';
import type { ChatMessage } from './chatMessage';
import { containsPasted, rememberPasted } from './pastedTexts';

test('after a restart, the app still knows which messages contained pasted text', async () => {
  const mail = 'Dear Ines, please send me your address.';
  rememberPasted(mail);
  const messages = ['What is a tern?', `What does he want: ${mail}`].map(
    (content): ChatMessage => ({ id: content, role: 'user', content, createdAt: Date.now() }),
  );
  expect(messages.map(containsPasted)).toEqual([false, true]);

  await wait(10);
  // Modules required in here are evaluated anew, so variables filled by `rememberPasted` above
  // start out empty.
  await jest.isolateModulesAsync(async () => {
    const restarted: typeof import('./pastedTexts') = require('./pastedTexts');
    await wait(10);
    // Undefined means unknown, unlike the false before the restart.
    expect(messages.map(restarted.containsPasted)).toEqual([undefined, true]);
  });
});
