/*
 * Takes one user through the tabs of the home screen, the list of chats and a folder. The steps
 * build on each other: the chat that is renamed is then moved, found in its folder and opened.
 * Going back leads through the same screens in reverse, where the counts have to be up to date.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { device } from './kit/device';
import { until } from './kit/until';
import { fill, find, openSignedIn, press, pressBack, see } from './kit/walk';

test('a user joins a call from the home screen, renames a chat and puts it into a folder', async () => {
  await openSignedIn({
    user: { calendar: true, contexts: true, history: { chats: 3, numbered: true, folders: ['Trips'] } },
  });
  await press('Upcoming', 'tab');
  await press('Join: Crew briefing');
  await until('the call to open', () => device.openedLinks.length > 0);
  await press('For you', 'tab');
  await see(/^Prep for Crew briefing/);

  await press('All chats');
  // The chats of this user are numbered, and this picks the one whose label ends in 2.
  fireEvent(await find('button', / 2$/), 'longPress');
  await press('Rename');
  await fill('Chat title', 'Ferry');
  // Looked up before the text changes, because afterwards no field shows “Ferry”.
  const title = screen.getByDisplayValue('Ferry');
  // A busy app receives the last letters and the return key at the same time.
  act(() => {
    fireEvent.changeText(title, 'Ferry plans');
    fireEvent(title, 'submitEditing');
  });
  await until('the editor to close', () => !screen.queryByLabelText('Save chat title'));
  // Opens the same menu in the way a screen reader does, without a touch.
  fireEvent(await find('button', 'Ferry plans'), 'accessibilityAction', {
    nativeEvent: { actionName: 'longpress' },
  });
  await press('Move to folder');
  await press('Trips');

  await press('Folders');
  await press('Trips. 1 chat');
  await press('Open Ferry plans');
  await find('button', 'Home');
  pressBack();
  await find('button', 'Open Ferry plans');
  await see('0/5');
  await press('Add context');
  await press('Boat papers', 'checkbox');
  pressBack();
  // Counts the chat that was moved here and the context that was just added.
  await see('1 chat · 1 context');

  pressBack();
  await see('1 folder · 1 chat');
  pressBack();
  await find('tab', 'For you');
});
