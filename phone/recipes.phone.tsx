/*
 * Shares a recipe, fills in its form and runs it, then reads the finished prompt in the chat to
 * see how the form's values were written into it. `pick` answers the date and time pickers. The
 * file pickers take their answer from `device.toPick`, which therefore has to be filled before the
 * press that opens them.
 */
import DateTimePicker, { DateTimePickerAndroid } from '@react-native-community/datetimepicker';
import { act, screen } from '@testing-library/react-native';
import { Platform } from 'react-native';
import { fetchRecipes } from '@/recipes/data/recipes';
import { device } from './kit/device';
import { until } from './kit/until';
import { fill, find, goTo, openSignedIn, press, see } from './kit/walk';

/**
 * Gets the props of the open picker, on Android from the last call of `open` and on iOS from the
 * rendered component, and reports the moment through them. The mode has to match, because a time
 * picker can follow a date picker: until it opens, the date picker's props are still the ones
 * found.
 */
async function pick(mode: 'date' | 'time', moment: Date) {
  const open = jest.mocked(DateTimePickerAndroid.open);
  const picker = await until(`the ${mode} picker`, () => {
    const shown =
      Platform.OS === 'android' ? open.mock.lastCall?.[0] : screen.UNSAFE_queryByType(DateTimePicker)?.props;
    return shown?.mode === mode ? shown : undefined;
  });
  act(() => picker.onValueChange({}, moment));
  if (Platform.OS === 'ios') await press('Done');
}

test('a user shares a recipe, fills it in, and runs it in the chat', async () => {
  await openSignedIn({ at: '/recipes', user: { recipes: true } });
  await find('button', 'Weekly harbour report');
  const [recipe] = await fetchRecipes({ search: 'Invite the crew' });
  goTo(`/recipe/${recipe?.id}`);

  await press('Share recipe');
  await press('Share with another app');
  await until('the shared link', () => device.shared.find((text) => text.includes('/r/invite-the-crew')));
  await press('Close sharing');

  // The first run meets an empty form and must stop at the required field instead of opening the
  // chat.
  await press('Run recipe');
  await see('Occasion is required');
  await fill('Occasion', 'a picnic');
  await press('warm', 'radio');
  await press('My location');
  await see('Kathmandu, Bagmati, Nepal');
  await press(/^Day, /);
  // Months count from 0, so 2 is March, and the prompt at the end contains 2031-03-04.
  await pick('date', new Date(2031, 2, 4));
  await press(/^Answers by, /);
  await pick('date', new Date(2031, 2, 1));
  // Only 18:30 may be taken from this value. Its day in 2020 must not replace the March 1, 2031
  // picked just before.
  await pick('time', new Date(2020, 0, 1, 18, 30));
  await see(/Mar 1, 2031.*6:30/);
  await fill('Colour of the Card', 'ff');
  device.toPick.push({ name: 'dusk.png', mimeType: 'image/png', content: 'a picture' });
  await press(/Add images/);
  await see('1 of 10 images');
  // Eleven files are one more than the limit of 10, so the app has to say so.
  device.toPick = Array.from({ length: 11 }, (_, page) => ({
    name: `${page}.pdf`,
    mimeType: 'application/pdf',
  }));
  await press(/Add files/);
  await see('Attachment limit reached');
  await press('OK');
  await see('You’ve reached the limit of 10 files');

  await press('Run recipe');
  await find('button', 'Remove recipe');
  await see('Variables: 10');
  await press('Invite the crew');
  await press('View full prompt');
  // The prompt has a shorter place than the form, which showed `Kathmandu, Bagmati, Nepal`.
  await see(/a picnic in Kathmandu, Nepal, on 2031-03-04/);
});
