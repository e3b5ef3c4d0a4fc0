/*
 * Records a meeting from its title to its transcript, with a trip to the background and a pause on
 * the way, and then renames a speaker. What the screen shows is only half of the check:
 * `readArrived` asks the local service which files and meetings it has for this user, and the
 * phone's locks and cache must be free again at the end.
 */
import { Paths } from 'expo-file-system';
import { Platform } from 'react-native';
import { settings } from '@/services/settings';
import { device } from './kit/device';
import { until } from './kit/until';
import { fill, find, openSignedIn, press, pressBack, see, setAppState } from './kit/walk';

/**
 * Stops the recording, on Android in the notification. The rest must be sent in the background then, because the system
 * may end the app.
 */
async function stop(userId: string) {
  // On Android, the app returns to the foreground only after both files have arrived. If it
  // returned earlier, the upload could finish in the foreground, and a failure in the background
  // would go unnoticed.
  if (Platform.OS !== 'android') return press('Stop and save recording');
  setAppState('background');
  device.events.emit('stopInNotification');
  await until('both parts at the service', async () => (await readArrived(userId)).files.length === 2);
  setAppState('active');
}

const readArrived = async (userId: string) =>
  (await fetch(`${settings.webOrigin}/local/recordings?for=${userId}`)).json();

test('a user records a meeting, partly in the background, reads its transcript and renames a speaker', async () => {
  const user = await openSignedIn({ at: '/meetings', user: { meetings: {}, calendar: true } });
  await press(/^Upcoming/, 'tab');
  await see('LIVE NOW');
  await press('New meeting');
  await press(/^Ready to record/);
  await fill('Meeting title', 'Crew talk');
  await see(Platform.OS === 'ios' ? /Closing Marrowtide stops it/ : /turn off battery restrictions/);
  await press('Start recording');
  await see('00:01');
  pressBack();
  setAppState('background');
  setAppState('active');
  // Exactly one lock must be left after Back and the trip to the background. With none, the screen
  // could turn off during the recording.
  expect(device.awake.size).toBe(1);

  await press('Pause recording');
  await press('Resume recording');
  await find('button', 'Pause recording');
  await stop(user.id);
  await see(/^The early crossing ran half empty/);
  await until('the app to let the screen turn off', () => device.awake.size === 0);

  const arrived = await readArrived(user.id);
  const file = { name: 'chunk.m4a', mimeType: 'audio/m4a' };
  // `toMatchObject` also compares the length of an array, so a third file fails here just as a
  // missing one does.
  expect(arrived.files).toMatchObject([file, file]);
  expect(arrived.meetings[0]).toMatchObject({ title: 'Crew talk', expected: 2 });
  // Once the service has the recording, the phone must not keep a copy in its cache.
  expect(Paths.cache.list().filter(({ name }) => name.includes('recording'))).toEqual([]);

  await press('Transcript', 'tab');
  await press('Edit speaker Speaker 1');
  await fill('Speaker label for this meeting', 'Skipper');
  await press('Save label only');
  await find('button', 'Edit speaker Skipper');
});
