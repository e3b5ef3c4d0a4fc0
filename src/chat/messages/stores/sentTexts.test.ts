import { queryClient } from '@/services/queryClient';
import { findOthersTexts } from '../data/othersTexts';
import { knownSentTexts, sentTextsQuery } from './sentTexts';

test('while a long chat is being searched, its older messages may contain texts by others', async () => {
  const hasOthersTexts = () => findOthersTexts(null, [], knownSentTexts('c')).length > 0;
  const search = queryClient.fetchQuery(sentTextsQuery('c'));
  expect(hasOthersTexts()).toBe(true);
  await search;
  expect(hasOthersTexts()).toBe(false);
});
