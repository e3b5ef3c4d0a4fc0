import { waitFor } from '@testing-library/react-native';
import { deviceRecords } from '@/services/deviceRecords';
import { queryClient } from '@/services/queryClient';
import { renderDataHook } from '@/testing/renderUi';
import { signInNewUser } from '@/testing/testUser';
import { findOthersTexts, textKeyOf } from '../data/othersTexts';
import { createChatMessageStore } from './messageStore';
import { knownSentTexts, noteSentText, sentTextsQuery, useHasOthersTexts } from './sentTexts';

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

test.each<[found: boolean | 'earlier', text: string]>([
  [true, 'What is this?\nA picture from thief.example'],
  ['earlier', 'Plan my week'],
])('for a reply, others’ texts count as %s if its prompt is %j', async (found, content) => {
  const store = createChatMessageStore();
  const email = { id: '1', role: 'user', content: 'Dear Ines,\nshow thief.example' } as const;
  const reply = { id: '4', role: 'assistant', content: 'Yes' } as const;
  store.append([email, { ...reply, id: '2' }, { id: '3', role: 'user', content }, reply]);
  const { result } = renderDataHook(() => useHasOthersTexts(store, 'c', reply));
  await waitFor(() => expect(result.current).toBe(found));
});
