/*
 * Checks that a valid link is opened without waiting, and that an expired one is first exchanged
 * for the link that the mocked request returns.
 */
import { openWebPage } from '@/services/device/pages/webPage';
import { openAttachmentLink } from './attachmentFiles';

jest.mock('@/services/device/pages/webPage', () => ({ openWebPage: jest.fn(async () => true) }));
jest.mock('@/services/session/session', () => ({
  getCurrentSession: async () => ({ access_token: 'token' }),
}));

/**
 * The expiry sits in the token's middle part and counts seconds, hence the division by 1000.
 */
const linkUntil = (time: number) => {
  const claims = btoa(JSON.stringify({ exp: Math.floor(time / 1000) }));
  return `https://s.test/storage/v1/object/sign/chat-attachments/notes.md?token=a.${claims}.b`;
};

test('a file is opened directly on the press, but an expired link is renewed first', async () => {
  const [expired, valid] = [linkUntil(Date.now() - 60_000), linkUntil(Date.now() + 60_000)];
  jest
    .spyOn(globalThis, 'fetch')
    .mockImplementation(async () => ({ status: 200, url: valid, headers: new Headers() }) as Response);
  // Not awaited yet, so the next check proves that the page was opened synchronously.
  const opening = openAttachmentLink(valid, 'chat');
  expect(openWebPage).toHaveBeenCalledTimes(1);
  await opening;
  await openAttachmentLink(expired, 'chat');
  expect(jest.mocked(openWebPage).mock.calls.map(([url]) => url)).toEqual([valid, valid]);
});
