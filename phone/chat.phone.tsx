import { screen } from '@testing-library/react-native';
import { Platform } from 'react-native';
import { busySnapshot } from '@/services/busyStore';
import { supabase } from '@/services/session/supabase';
import { findComposer, say } from './kit/composer';
import { device } from './kit/device';
import { until } from './kit/until';
import { goTo, layOut, openSignedIn, press, pressBack, see } from './kit/walk';

test('a user has a conversation, and is asked before the back button stops a reply', async () => {
  await openSignedIn();
  // iOS corrects the last word only when the field loses the focus, here to the send button.
  await say('Repeat: ahoy tomorow');
  const sent = Platform.OS === 'ios' ? 'ahoy tomorrow' : 'ahoy tomorow';
  await see(sent);
  expect((await findComposer()).props.value).toBe('');
  layOut();
  await until('the turn to end', () => !busySnapshot().turnRunning);
  await press('Message actions');
  await press('Copy');
  await press('OK');
  expect(device.clipboard).toMatchObject({ text: sent });

  // A run keeps the screen on while it works, but not while it waits for an approval.
  const keepOn = jest.spyOn(device.awake, 'add');
  await say('approval');
  await see(/Shall it go out/);
  expect(keepOn).toHaveBeenCalled();
  await until('the app to let the screen turn off', () => device.awake.size === 0);
  expect(busySnapshot().turnRunning).toBe(true);

  // Opens the chat from the inbox, as a notification does.
  const [chat] = (await supabase.from('chats').select('id')).data ?? [];
  goTo('/notifications');
  await see('Inbox');
  goTo(`/?chatId=${chat?.id}`);
  await see(/Shall it go out/);
  await press('All chats');
  pressBack();
  pressBack();
  await press('Go back');
  await see(/Shall it go out/);

  pressBack();
  await press('Keep generating');
  await until('the question to close', () => !screen.queryByText('Keep generating'));
  pressBack();
  await press('Stop and exit');
  await until('the turn to end', () => !busySnapshot().turnRunning);

  await press('Create');
  await press(/New chat/i);
  await until('an empty conversation', () => !screen.queryByText(/Shall it go out/));
});
