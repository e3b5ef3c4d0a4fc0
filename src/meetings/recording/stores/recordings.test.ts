/*
 * Checks that a user's stored upload draft counts as busy while that user is signed in and not for
 * anyone else, by switching accounts and reading the busy state after each switch.
 */
import '@/testing/testRecording';
import { busySnapshot } from '@/services/busyStore';
import { noteSignedInUser } from '@/services/session/userChange';
import { pass, resetWorld, world } from '@/testing/testRecording';
import { draftKey } from '../data/recordingDraft';
import { updateAccount } from './recordings';

beforeEach(resetWorld);

test('a file that waits for its user delays an app update only while they are signed in', async () => {
  world.files.set('kept:waltz', 7);
  const draft = { status: 'upload_failed', title: 'Waltz', fileUri: 'kept:waltz' };
  world.storage.set(draftKey('owner'), JSON.stringify(draft));
  const isBusy = [];
  // Coming back to `owner` at the end reuses the recording created in the first round, since
  // `recordings` keeps it after sign-out.
  for (const user of ['owner', null, 'other', 'owner']) {
    noteSignedInUser(user);
    updateAccount(user);
    await pass(1000);
    isBusy.push(busySnapshot().recording);
  }
  expect(isBusy).toEqual([true, false, false, true]);
});
