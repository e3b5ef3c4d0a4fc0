import { randomUUID } from 'node:crypto';
import { fetchAsUser } from '@/services/fetchAsUser';
import { apiPath } from '@/services/requests';
import { prepareService, signInNewUser } from '@/testing/testUser';
import { createChatShare, fetchChatShares, findActiveShare } from './chatShares';

const SHARES = [
  { share_url: 'expired', is_expired: 1 },
  { share_url: 'ended', is_active: false },
  { share_url: 'public', password_protected: true },
  { share_url: 'inside', share_scope: 'enterprise' },
];

beforeAll(() => signInNewUser());
afterEach(() => jest.restoreAllMocks());

test.each([[SHARES], [{ shares: SHARES }]])(
  'the first link that works and is allowed is shown (%#)',
  async (answer) => {
    jest.spyOn(globalThis, 'fetch').mockResolvedValue(new Response(JSON.stringify(answer)));
    const shares = await fetchChatShares('chat');
    expect(findActiveShare(shares, false)).toMatchObject({ share_url: 'public', has_password: true });
    expect(findActiveShare(shares, true)).toMatchObject({ share_url: 'inside', has_password: false });
  },
);

test('a link whose answer was lost is found again, and not made twice', async () => {
  const { id } = await signInNewUser();
  const chatId = randomUUID();
  await fetchAsUser(apiPath`chat/harness`, { body: { chatId, chatMinted: true, message: 'Hello' } });
  await prepareService('/local/faults', { for: id, method: 'POST', path: '/api/chats', loseAnswer: true });
  const share = await createChatShare({ chatId, password: 'tide' });
  expect(await fetchChatShares(chatId)).toEqual([share]);
});
