/*
 * Checks when a stored row takes over a message with a temporary id.
 */
import { readMessage } from '@/chat/data/chatDetail';
import { replaceByStored } from './mergeStored';

test.each([
  ['keeps what only the turn knew of the reply that it replaces', null, 'Who has answered?'],
  ['that was spoken in a call doesn’t replace the reply', { v: 1, kind: 'speech' }, undefined],
])('a stored message %s', (_, voice_metadata, reasoningContent) => {
  const reply = { role: 'assistant', content: 'Sent.' } as const;
  // This id is no UUID, so a row of the same role in the same position replaces it, unless the row
  // has voice metadata.
  const shown = [{ ...reply, id: 'recovering-run', reasoningContent: 'Who has answered?' }];
  const rows = [readMessage({ ...reply, id: 'row', voice_metadata })];
  expect(replaceByStored(shown, rows, () => {})[0]?.reasoningContent).toBe(reasoningContent);
});
