/*
 * Tests the export and the deletion of an account against a local test service, which is told to
 * fail in chosen ways. Only the sharing and the file functions are mocked; sessions, drafts and
 * stored records are the real ones. An alert host registered once collects the messages that a
 * user would see, and the tests compare these with the texts of the settings. The last tests check
 * what a deletion leaves on the device.
 */
import { loadLanguage } from '@/i18n/languages/languagePacks';
import { shownLocale } from '@/i18n/shownLocale';
import { loadDraft, saveDraft } from '@/recipes/editor/data/draftStore';
import { readFields } from '@/recipes/editor/data/recipeDraft';
import { registerHost } from '@/services/alerts';
import { shareFile } from '@/services/device/files/downloads';
import { deleteFile } from '@/services/device/files/localFiles';
import { keyValueStore } from '@/services/device/storage/keyValueStore';
import { deviceRecords } from '@/services/deviceRecords';
import { setCachedSession } from '@/services/session/session';
import { supabase } from '@/services/session/supabase';
import { noteSignedInUser } from '@/services/session/userChange';
import { wait } from '@/services/timing';
import { prepareService, signInNewUser } from '@/testing/testUser';
import { getSettingsCopy } from '../settings.copy';
import { deleteAccount } from './deleteAccount';
import { exportData } from './exportData';

// Each test sets or checks the result of sharing, as there is no share sheet here.
jest.mock('@/services/device/files/downloads', () => ({ shareFile: jest.fn() }));
jest.mock('@/services/device/files/localFiles', () => ({
  writeDocumentFile: async () => ({}),
  deleteFile: jest.fn(async () => {}),
}));

/**
 * The host below keeps adding to these arrays, so they are emptied before each test and not
 * replaced.
 */
const alerts: (string | undefined)[] = [];
const unexpected: typeof alerts = [];
/**
 * Keeps expected errors out of the test output and records them for the checks.
 */
const log = jest.spyOn(console, 'error').mockImplementation(() => {});
const { text } = getSettingsCopy('en');
registerHost(({ message, options }) => {
  alerts.push(message);
  if (options?.isUnexpected) unexpected.push(message);
});

beforeEach(() => {
  alerts.length = 0;
  unexpected.length = 0;
  log.mockClear();
});

// Each row holds a fault, the key of the expected message and the record expected in the log.
// `undefined` means that nothing may be logged.
test.each([
  [{ status: 429 }, 'export.rateLimitedDescription', undefined],
  [{ status: 401 }, 'export.failed', { stage: 'request', status: 401, retryable: false }],
  [{ status: 503 }, 'export.failed', { stage: 'request', retryable: true }],
  [{ cut: 0 }, 'export.failed', { stage: 'network', retryable: true }],
  [{}, 'export.unavailable', { stage: 'share' }],
] as const)(
  'an export with the fault %j, on a device that can’t share files, shows %s',
  async (fault, message, logged) => {
    // A new user for each row, so a fault prepared for one id can't affect another row.
    const { id } = await signInNewUser();
    await prepareService('/local/faults', { for: id, path: '/api/user/export', times: 2, ...fault });
    // Matters for the row without a fault: its export arrives and fails only at the sharing stage.
    jest.mocked(shareFile).mockResolvedValue(false);
    await exportData();
    expect(alerts).toEqual([text(message)]);
    // The user may be writing by then.
    expect(unexpected).toEqual(alerts);
    // Compares the second argument of each logged call. The arrays must have the same length, but
    // a record may have more properties than the row lists.
    expect(log.mock.calls.map(([, record]) => record)).toMatchObject(logged ? [logged] : []);
  },
);

test('an export that arrives after the sign-out isn’t shared', async () => {
  await signInNewUser();
  // The rows above have called this mock, and those calls would break the check at the end.
  jest.mocked(shareFile).mockClear();
  const send = fetch;
  // Drops the session just as the request goes out. The export has thus begun with a user, and its
  // answer arrives when nobody is signed in.
  jest.spyOn(globalThis, 'fetch').mockImplementationOnce((...request) => {
    setCachedSession(null);
    return send(...request);
  });
  await exportData();
  expect(shareFile).not.toHaveBeenCalled();
  expect(alerts).toEqual([]);
});

test('without a session the user is asked to sign in again', async () => {
  await supabase.auth.signOut();
  setCachedSession(null);
  await exportData();
  expect(alerts).toEqual([text('export.signInAgain')]);
});

test.each(['hi', 'ne', 'bn'] as const)(
  'in %s, only the phrase in the dialog deletes the account, not the English one',
  async (locale) => {
    await signInNewUser();
    await loadLanguage(locale);
    shownLocale.set(locale);
    // Takes the phrase between the curly quotes, as the user reads it in the dialog. The test
    // therefore fails if the dialog quotes a phrase that `deleteAccount` doesn't accept.
    const [, quoted = ''] = /“(.*)”/.exec(getSettingsCopy(locale).text('delete.confirmDescription')) ?? [];
    const callbacks = { onDeleted: jest.fn(), signOut: async () => {} };
    // This is the phrase that the request sends to the service, but typing it doesn't count in
    // another language.
    await deleteAccount('DELETE MY ACCOUNT', callbacks);
    expect(callbacks.onDeleted).not.toHaveBeenCalled();
    await deleteAccount(quoted, callbacks);
    expect(callbacks.onDeleted).toHaveBeenCalled();
  },
);

test('a deletion counts as done if the account no longer exists, although the response was lost', async () => {
  const { id } = await signInNewUser();
  await prepareService('/local/faults', { for: id, path: '/api/user/delete', loseAnswer: true });
  const callbacks = { onDeleted: jest.fn(), signOut: jest.fn(async () => {}) };
  // The test before leaves the locale at "bn", while `text` holds the English phrase.
  shownLocale.set('en');
  alerts.length = 0;
  await deleteAccount(text('delete.confirmationPhrase'), callbacks);
  expect([callbacks.onDeleted.mock.calls.length, alerts]).toEqual([1, []]);
});

test('deleting an account also deletes its data on the device, including audio, but not the data of other users', async () => {
  const { id } = await signInNewUser();
  const drafts = deviceRecords('draft:', { days: 1 });
  await drafts.at('one').write({ text: 'For my appeal' });
  // The text of another user's draft contains the id of the deleted user. A cleanup that looked
  // for the id in the content would wrongly remove this draft.
  await drafts.at('two', 'ravi').write({ text: id });
  await saveDraft(readFields({ prompt: 'Half a recipe' }), id);
  const recordings = [id, 'ravi'].map((userId) => ({ userId, chunks: [{ audioUri: `kept:${userId}.m4a` }] }));
  await keyValueStore.setItem('recordings', JSON.stringify(recordings));
  let lastWrite: Promise<unknown> | undefined;
  const callbacks = {
    // Another user arrives before the cleanup, which must still use the id that was read before
    // the request.
    onDeleted: () => noteSignedInUser('ravi'),
    async signOut() {
      // Imitates a closing screen that saves its draft 100 ms after the sign-out has begun. This
      // late draft must not stay behind either.
      lastWrite = wait(100).then(() => drafts.at('as its screen goes', id).write({ text: 'To my lawyer' }));
    },
  };

  // The first attempt fails, and the drafts must survive it.
  await prepareService('/local/faults', { for: id, path: '/api/user/delete', status: 500 });
  await deleteAccount(text('delete.confirmationPhrase'), callbacks);
  expect([await drafts.ids(), await loadDraft(id)]).toMatchObject([
    ['one', 'two'],
    { prompt: 'Half a recipe' },
  ]);

  jest.mocked(deleteFile).mockClear();
  await deleteAccount(text('delete.confirmationPhrase'), callbacks);
  // Without this wait the check could run before the late draft is written, and would then prove
  // nothing.
  await lastWrite;
  expect([await drafts.ids(), await loadDraft(id)]).toEqual([['two'], null]);
  expect(JSON.parse((await keyValueStore.getItem('recordings')) ?? '')).toEqual([recordings[1]]);
  // The exact list of deleted files: the export and the user's own recording, but not the one of
  // "ravi".
  expect(jest.mocked(deleteFile).mock.calls).toEqual([['kept:marrowtide-export.json'], [`kept:${id}.m4a`]]);
});
