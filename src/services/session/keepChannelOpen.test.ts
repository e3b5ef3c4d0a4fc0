import { waitFor } from '@testing-library/react-native';
import { signInNewUser } from '@/testing/testUser';
import { wait } from '../timing';
import { keepChannelOpen } from './keepChannelOpen';
import { clientFor } from './supabase';

test('a channel that is opened again before the server has closed it gets new listeners', async () => {
  await signInNewUser();
  // The server takes some time to confirm that the channel is closed.
  const client = clientFor('sg');
  const remove = client.removeChannel.bind(client);
  jest.spyOn(client, 'removeChannel').mockImplementation((channel) => wait(300).then(() => remove(channel)));
  const joined: string[] = [];
  const open = (visit: string) =>
    keepChannelOpen({
      name: 'a chat',
      addListeners: (channel) =>
        channel.on('postgres_changes', { event: '*', schema: 'public', table: 'messages' }, () => {}),
      onOpened: () => joined.push(visit),
    });
  const leave = open('first');
  await waitFor(() => expect(joined).toEqual(['first']));
  leave();
  const leaveAgain = open('second');
  await waitFor(() => expect(joined).toEqual(['first', 'second']));

  // For example, a link opens a chat whose first screen is still mounted below.
  const leaveThird = open('third');
  await wait(100);
  leaveAgain();
  await waitFor(() => expect(joined).toEqual(['first', 'second', 'third']));
  leaveThird();
});
