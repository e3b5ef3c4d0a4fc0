/*
 * Runs `storePicture` with a mocked `send` through changes of user, to check that what an upload
 * needs, and how it ended, is kept on the device and not just in memory.
 */
import { describeUnsentWork } from '@/services/describeUnsentWork';
import { noteSignedInUser } from '@/services/session/userChange';
import { newPictures } from './newPictures';
import { storePicture } from './storePicture';

const NAME = 'pasted:1-2-3';
const BYTES = 'data:image/png;base64,AA';
const send = jest.fn<Promise<string | null>, [string, AbortSignal]>();

/**
 * Signing out first makes even the same user's return a change, which clears the uploads in
 * memory.
 */
function signIn(userId: string) {
  noteSignedInUser(null);
  noteSignedInUser(userId);
}

beforeEach(() => {
  send.mockReset();
  signIn('maya');
});

test('an upload that a sign-out interrupts continues when the same user is back, and happens only once', async () => {
  const isSending = new Promise<void>((resolve) => {
    send.mockImplementation(() => {
      resolve();
      return new Promise(() => {});
    });
  });
  void storePicture(NAME, BYTES, send);
  await isSending;
  expect(describeUnsentWork()).toBe(
    'Waits on this device until you sign in here again:\n• Files that are still uploading',
  );

  send.mockReset().mockResolvedValue('https://a.example');
  signIn('noor');
  expect(await storePicture(NAME, undefined, send)).toBe(null);
  // The first round uploads the bytes stored on the device, and the second finds the stored
  // address and sends nothing.
  for (const _ of ['sent', 'known']) {
    signIn('maya');
    expect(await storePicture(NAME, undefined, send)).toBe('https://a.example');
  }
  expect(send.mock.calls).toEqual([[BYTES, expect.anything()]]);
});

test('a refused picture still shows on this device, and isn’t sent again', async () => {
  send.mockResolvedValue(null);
  for (const pasted of [BYTES, undefined]) {
    signIn('maya');
    // Another name keeps the first test's record out of this one.
    expect(await storePicture(`${NAME}4`, pasted, send)).toBe(null);
    expect([...newPictures.snapshot().values()]).toEqual([BYTES]);
  }
  expect(send).toHaveBeenCalledTimes(1);
});
