// Simulates the routes for the user's own data: uploading an avatar, exporting everything, and deleting the account.

import { describeAccount } from '../../core/accounts';
import { readFields } from '../../core/read';
import { ServiceError } from '../../core/ServiceError';
import type { Area } from '../../core/service';
import { now } from '../../core/time';
import { meetings } from '../../records/meetings/meetings';
import { addPublicBucket } from '../../records/publicBucket';

const EXPORT_EVERY_MS = 3_600_000;

const ownData: Area = (app, service) => {
  const { senders, tables } = service;
  const meetingStore = meetings(service);
  // When each account last exported its data. A missing entry counts as time 0, so the first
  // export passes.
  const lastExports = new Map<string, number>();
  addPublicBucket(app, service, 'avatars');

  app.post('/api/user/export', { config: { changesNothing: true } }, async (request) => {
    const { account } = await senders.requireSession(request);
    // After an export at 10:00, another is refused at 10:59 and allowed from 11:00.
    if (Date.now() - (lastExports.get(account.id) ?? 0) < EXPORT_EVERY_MS) {
      throw new ServiceError(429, 'RATE_LIMITED', 'Data can be exported once per hour');
    }
    // Noted before the data is collected, so an export that fails after this also counts.
    lastExports.set(account.id, Date.now());
    return {
      exported_at: now(),
      account: describeAccount(account),
      meetings: meetingStore
        .meetingsOf(account.id)
        .map(({ record, lines }) => ({ ...record, transcript: lines })),
      ...tables.rowsOf(account.id),
    };
  });

  app.post('/api/user/delete', async (request) => {
    const { account } = await senders.requireSession(request);
    // The phrase must match exactly, including its capitals.
    if (readFields(request.body).confirmation !== 'DELETE MY ACCOUNT') {
      throw new ServiceError(400, 'INVALID_CONFIRMATION', 'The confirmation does not match');
    }
    // The meetings are in a store of their own, so they are removed one by one, while the account
    // that they are looked up by still exists.
    for (const meeting of meetingStore.meetingsOf(account.id)) meetingStore.remove(meeting);
    service.deleteUser(account);
    return { success: true };
  });
};

export default ownData;
