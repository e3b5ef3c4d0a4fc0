/*
 * Follows one artifact and one chat through the ways of sharing them, from a link that launches
 * the app to a link opened while it runs. The token that publishing puts on the clipboard is kept
 * until the end, where it opens the published page. In between, the test moves the clock and the
 * app's state to imitate a user who leaves the app during a request. Links opened and sheets
 * shared are collected on `device`.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { busySnapshot } from '@/services/busyStore';
import { prepareService } from '@/testing/testUser';
import { say } from './kit/composer';
import { device } from './kit/device';
import { until } from './kit/until';
import { fill, find, goTo, openSignedIn, press, pressBack, see, setAppState } from './kit/walk';

test('a user opens the app by a link, publishes an artifact, shares its chat, and opens the published page', async () => {
  // Set before the app opens, since it stands for the link that launches it.
  device.launchLink = 'https://marrowtide.example/artifact/tides';
  const user = await openSignedIn();
  await press('Open artifact');
  await until('the page', () => device.openedLinks.at(-1)?.endsWith('/a/tides'));
  await press('Back');

  await say('document');
  await see('Lip balm');
  await press('Share');
  await find('button', 'Publish and get link');
  pressBack();
  // Without this wait, the next steps could still find the sheet that is closing.
  await until('the sheet to close', () => !screen.queryByText('Publish and get link'));
  await press('Share');
  await fill('Add a tag', 'Sea');
  await press('Publish and get link');
  await press('Copy link');
  await see('Copied!');
  // The tag was typed as Sea and is shown in lower case.
  await see('sea');
  // Takes what follows /a/ in the copied link: a link ending in /a/xyz gives xyz.
  const token = device.clipboard.text.split('/a/')[1];
  await press('Close');
  await press('Close canvas');

  await press('All chats');
  fireEvent(await find('button', 'Packing list for the islands'), 'longPress');
  await press('Share');
  await fill('Password (optional)', 'low tide');
  // Slows this user's request down, so that the app can go to the background while it is still
  // under way.
  await prepareService('/local/faults', { for: user.id, method: 'POST', path: '/api/chats', delay: 500 });
  await press('Create link');
  // The user is in another app for longer than the app usually keeps its sheets open.
  await until('the request for the link to start', () => busySnapshot().uploading);
  setAppState('background');
  // The spy still calls the real clock while this argument is computed, so the app sees a fixed
  // time ten seconds ahead. The clock is restored right after the return, because it would
  // otherwise stand still for the steps that follow.
  const clock = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 10_000);
  setAppState('active');
  clock.mockRestore();
  await see('Password protected');
  device.cancelsPrinting = true;
  await press('Share');
  await until('the share sheet', () => JSON.stringify(device.shared).includes('/share/'));
  expect(device.shared).toHaveLength(1);
  // iOS doesn't report that this share sheet has closed. The app concludes it from a later touch.
  const later = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 10_000);
  await press('Close sharing');
  later.mockRestore();
  // Opens and closes the sheet once more, to show that sharing still works after the system's
  // share sheet.
  fireEvent(await find('button', 'Packing list for the islands'), 'longPress');
  await press('Share');
  await press('Close sharing');

  goTo(`/artifact/${token}`);
  await press('Open artifact');
  await until('the page', () => device.openedLinks.at(-1)?.endsWith(`/a/${token}`));
});
