/*
 * Signs in to two freshly started services, one after the other, and compares the user ids.
 */
import { createLocalService, readyAccount } from './createLocalService';
import { testClients } from './testClients';

test('the ready account has the same id after a restart, so that a browser finds the data that it has stored', async () => {
  const start = async () => {
    const service = await createLocalService({ port: 0 });
    const { session } = await testClients(service.origin).signIn({ ...readyAccount, region: 'sg' });
    await service.close();
    return session.user.id;
  };
  // The first service is closed before the second starts.
  expect(await start()).toBe(await start());
});
