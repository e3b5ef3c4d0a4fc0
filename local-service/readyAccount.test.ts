import { createLocalService, readyAccount } from './createLocalService';
import { testClients } from './testClients';

test('a browser finds what it has kept for the ready account after the service has begun anew', async () => {
  const start = async () => {
    const service = await createLocalService({ port: 0 });
    const { session } = await testClients(service.origin).signIn({ ...readyAccount, region: 'sg' });
    await service.close();
    return session.user.id;
  };
  expect(await start()).toBe(await start());
});
