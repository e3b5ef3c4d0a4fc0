import { signInNewUser } from '@/testing/testUser';
import { fetchChatShares, findActiveShare } from './chatShares';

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
