/*
 * Runs the sent-text query and its device record through two cases of timing: a chat whose loading
 * fails while it is being searched, and two writes that overlap.
 */
import { chatDetailQuery } from '@/chat/data/chatDetail';
import { deviceRecords } from '@/services/deviceRecords';
import { queryClient } from '@/services/queryClient';
import { signInNewUser } from '@/testing/testUser';
import { findOthersTexts, textKeyOf } from '../data/othersTexts';
import { noteSentText, sentTextsQuery } from './sentTexts';

test('a chat that can’t be loaded may contain texts by others, but a new one can’t', async () => {
  const hasOthersTexts = async (chatId: string) =>
    findOthersTexts(null, [], await queryClient.fetchQuery(sentTextsQuery(chatId))).length > 0;
  expect(await hasOthersTexts('new')).toBe(false);
  // The user has written before the chat has loaded.
  let loseConnection = () => {};
  const loading = new Promise<never>((_, reject) => {
    loseConnection = () => reject(new Error('No connection'));
  });
  // This has to start before the search. `findOlderTexts` only waits for a chat whose query
  // already exists, and finds nothing in one without, as with 'new' above.
  const opened = queryClient.fetchQuery({ ...chatDetailQuery('old'), queryFn: () => loading });
  const found = hasOthersTexts('old');
  loseConnection();
  await expect(opened).rejects.toThrow();
  expect(await found).toBe(true);
});

test('of two texts that are sent at the same time, the device remembers both', async () => {
  await signInNewUser();
  await Promise.all(['first', 'second'].map((text) => noteSentText('c', text, true)));
  // Reads the record itself, as the query would also merge in `noted`, which holds both texts even
  // if one write had replaced the other.
  expect(await deviceRecords('marrowtide:sentTexts:', { days: 365 }).at('c').read()).toMatchObject({
    [textKeyOf('first')]: true,
    [textKeyOf('second')]: true,
  });
});
