/*
 * Checks which message `describeSave` picks for given counts, and when `saveReplyToContexts`
 * closes the sheet. The second part uses a fresh chat session and a stubbed `save` that returns a
 * prepared summary.
 */
import { createChatSession } from '../chatSession';
import { describeSave, saveReplyToContexts } from './saveOutput';

test.each([
  [1, 0, 0, 'Saved to 1 context.'],
  [2, 1, 0, 'Saved to 2 contexts. 1 already had it.'],
  [0, 2, 0, 'This reply is already saved in the chosen contexts.'],
  [1, 0, 1, 'Saved: 1\nAlready saved: 0\nFailed: 1'],
  [0, 0, 0, 'Couldn’t save the reply. Please try again.'],
  [0, 0, 2, 'Couldn’t save the reply. Please try again.'],
])('%i saved, %i already saved, %i failed', (saved, duplicates, failed, message) => {
  expect(describeSave({ saved, duplicates, failed })[1]).toBe(message);
});

test.each([
  [{ saved: 0, duplicates: 0, failed: 1 }, true],
  [{ saved: 1, duplicates: 0, failed: 1 }, false],
])('after %j the sheet stays open: %s', async (summary, stays) => {
  const chat = createChatSession();
  const reply = { id: 'reply', role: 'assistant', content: 'High water at noon.' } as const;
  // The sheet holds this very object, and the checks below compare by identity.
  chat.sheets.set((sheets) => ({ ...sheets, saveOutput: reply }));
  const save = async () => ({ summary, results: [] });
  // The spread makes another object with another id, so this save, even a successful one, must
  // leave the sheet of `reply` open.
  await saveReplyToContexts(chat, { reply: { ...reply, id: 'closed' } }, ['harbour'], save);
  expect(chat.sheets.snapshot().saveOutput).toBe(reply);
  await saveReplyToContexts(chat, { reply }, ['harbour'], save);
  expect(chat.sheets.snapshot().saveOutput === reply).toBe(stays);
});
