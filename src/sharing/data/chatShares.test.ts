/*
 * Tests reading, choosing and creating chat links. The first test replaces `fetch` with fixed
 * responses, while the others sign in a new user and have the test service lose the response to a
 * creation. Those check that `createChatShare` then finds the link that was made, rather than
 * making another or returning an older one.
 */
import { randomUUID } from 'node:crypto';
import { act, waitFor } from '@testing-library/react-native';
import { fetchAsUser } from '@/services/fetchAsUser';
import { apiPath } from '@/services/requests';
import { supabase } from '@/services/session/supabase';
import { renderDataHook } from '@/testing/renderUi';
import { prepareQueries, prepareService, signInNewUser } from '@/testing/testUser';
import {
  createChatShare,
  fetchChatShares,
  findActiveShare,
  useChatShares,
  useCreateChatShare,
} from './chatShares';

/**
 * The first two don't work, one marked by a number instead of a boolean. "public" has no scope and
 * so counts as public, which leaves "inside" as the only one allowed under the restriction.
 */
const SHARES = [
  { share_url: 'expired', is_expired: 1 },
  { share_url: 'ended', is_active: false },
  { share_url: 'public', password_protected: true },
  { share_url: 'inside', share_scope: 'enterprise' },
];

beforeAll(prepareQueries);
beforeAll(() => signInNewUser());
// Brings back the real `fetch`, which the tests with the service need.
afterEach(() => jest.restoreAllMocks());

test.each([[SHARES], [{ shares: SHARES }]])(
  'shows the first link that works and is allowed (%#)',
  async (response) => {
    jest.spyOn(globalThis, 'fetch').mockResolvedValue(new Response(JSON.stringify(response)));
    // Fetches once and searches twice, because the body of the mocked `Response` can be read only
    // once.
    const shares = await fetchChatShares('chat');
    expect(findActiveShare(shares, false)).toMatchObject({ share_url: 'public', has_password: true });
    expect(findActiveShare(shares, true)).toMatchObject({ share_url: 'inside', has_password: false });
  },
);

test('a link whose response was lost is found, and not created twice', async () => {
  const { id } = await signInNewUser();
  const chatId = randomUUID();
  await fetchAsUser(apiPath`chat/harness`, { body: { chatId, chatMinted: true, message: 'Hello' } });
  await prepareService('/local/faults', { for: id, method: 'POST', path: '/api/chats', loseAnswer: true });
  const share = await createChatShare({ chatId, password: 'tide' });
  // Comparing the whole list also proves that no second link exists.
  expect(await fetchChatShares(chatId)).toEqual([share]);
});

test('a second link whose response was lost isn’t confused with the first, which the service doesn’t list yet', async () => {
  const { id } = await signInNewUser({ readsLag: 1500, history: { chats: 1 } });
  const [{ id: chatId } = { id: '' }] = (await supabase.from('chats').select('id').throwOnError()).data;
  const { result } = renderDataHook(() => ({ links: useChatShares(chatId), create: useCreateChatShare() }));
  await waitFor(() => expect(result.current.links.data).toEqual([]));
  // Both links get a password, so `has_password` can't tell them apart. Only the URL of the first,
  // known on this device, can rule it out.
  const create = (password: string) => act(() => result.current.create.mutateAsync({ chatId, password }));
  const first = await create('low tide');
  const fault = { for: id, method: 'POST', path: '/api/chats', delay: 1200, loseAnswer: true };
  await prepareService('/local/faults', fault);
  const second = await create('high tide');
  expect(second.share_url).not.toBe(first.share_url);
});
