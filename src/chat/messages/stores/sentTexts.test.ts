import { deviceRecords } from '@/services/deviceRecords';
import { queryClient } from '@/services/queryClient';
import { signInNewUser } from '@/testing/testUser';
import { findOthersTexts, textKeyOf } from '../data/othersTexts';
import { knownSentTexts, noteSentText, sentTextsQuery } from './sentTexts';

test('while a long chat is being searched, its older messages may contain texts by others', async () => {
  const hasOthersTexts = () => findOthersTexts(null, [], knownSentTexts('c')).length > 0;
  const search = queryClient.fetchQuery(sentTextsQuery('c'));
  expect(hasOthersTexts()).toBe(true);
  await search;
  expect(hasOthersTexts()).toBe(false);
});

test('of two texts that are sent at the same time, the device remembers both', async () => {
  await signInNewUser();
  await Promise.all(['first', 'second'].map((text) => noteSentText('c', text, true)));
  expect(await deviceRecords('marrowtide:sentTexts:', { days: 365 }).at('c').read()).toMatchObject({
    [textKeyOf('first')]: true,
    [textKeyOf('second')]: true,
  });
});
