import { act } from '@testing-library/react-native';
import { Platform } from 'react-native';
import { device } from './kit/device';
import { until } from './kit/until';
import { fill, find, goTo, menuTop, openSignedIn, press, see, tap } from './kit/walk';

test('a user begins to connect an app, and browses the marketplace', async () => {
  await openSignedIn();
  await press('Tools');
  await press(/^Connected tools/);
  // The menu opens below the button, although an iPhone measures from the top of the sheet.
  await tap('App categories', [80, 200]);
  expect(await menuTop('Productivity')).toBe(226);
  await press('All categories');
  await press('Connect Gmail');
  await until('the page of the app', () => device.openedLinks.at(-1)?.includes('/local/apps/'));
  const hints = Platform.OS === 'android' ? ['Connected? Close this page to return to Marrowtide.'] : [];
  expect(device.toasts).toEqual(hints);
  // The page ends with this link. It must not open a screen on top of the chat, which would close the list of apps.
  await act(
    async () =>
      void device.events.emit('link', { url: 'marrowtide://auth/composio/callback?source=ios-app' }),
  );
  await find('button', 'Stop connecting Gmail');
  await press('Close connected tools');

  goTo('/marketplace');
  await fill('Search Recipes…', 'garden');
  await press('Favorite: Garden newsletter');
  await find('button', 'Unfavorite: Garden newsletter');
  await press('Contexts', 'tab');
  await see('Garden handbook');
  await press('Clear search');
  await press('Assets', 'tab');
  await press('Filters and sorting');
  await press(/^Sort\. /);
  await press('Newest', 'radio');
  await press('Done');
  await press(/^Harbour weather board/);
  await see('Open this artifact');
});
