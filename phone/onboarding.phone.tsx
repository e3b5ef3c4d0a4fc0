/*
 * Covers what a new user meets before the chat. The first walk starts the setup by voice, goes
 * back, continues it by typing, connects an app and ends at the question about AI processing. The
 * second starts at that question and checks that a link isn't lost while it is open.
 */
import { act } from '@testing-library/react-native';
import { streamedFetch } from '@/services/device/network/streamedFetch';
import { device } from './kit/device';
import { until } from './kit/until';
import { fill, find, openSignedIn, press, pressBack, see } from './kit/walk';

test('a new user begins by voice, continues by typing, and opens the new workspace', async () => {
  await openSignedIn({ user: { onboarding: 'needed', consent: false, callHears: [] } });
  await press('Continue');
  await press('Start voice conversation');
  await press('Mute microphone');
  await find('button', 'Unmute microphone');
  expect([...device.awake].join()).toContain('onboarding');
  pressBack();

  await press('Continue');
  await press('Start typing');
  await fill('Type your reply…', 'My notes are in Notion');
  await press('Send');
  await press('Connect Notion');
  const signInPage = await until("Notion's sign-in page", () => device.openedLinks.at(-1));
  // Plays the browser's part by allowing the connection on the page that the app has opened. The
  // redirect isn't followed, because the next line delivers the link back to the app as an event.
  await streamedFetch({ url: `${signInPage}?answer=allow`, headers: {}, redirect: 'manual' });
  act(() => void device.events.emit('link', { url: 'marrowtide://auth/composio/callback' }));
  await see('Connected');
  await fill('Type your reply…', 'Yes');
  await press('Send');
  await see('Weekly update');
  await press('Add a source: My work');
  await press('Open Marrowtide');
  await find('button', 'Accept AI processing and continue');
});

test('a link that arrives during the setup opens its screen afterwards', async () => {
  await openSignedIn({ user: { consent: false } });
  await find('button', 'Accept AI processing and continue');
  // The link is sent once, while the question still covers the app. The app has to remember it
  // until the user accepts, or the meetings would never open.
  act(() => void device.events.emit('link', { url: 'marrowtide:///meetings' }));
  await press('Accept AI processing and continue');
  await find('button', 'New meeting');
});
