/*
 * Takes a recipe from a template to its published page: the template supplies the prompt, an
 * attempt to leave is stopped, and the variables, the review and the basic information follow.
 * Both platforms take the same steps and differ only in how the tag is spelled at the end.
 */
import { act } from '@testing-library/react-native';
import { router } from 'expo-router';
import { Platform } from 'react-native';
import { focusedInput } from '@/ui/controls/TextInput';
import { device } from './kit/device';
import { fill, openSignedIn, press, see } from './kit/walk';

test('a user writes a recipe from a template, is asked before leaving it, and publishes it', async () => {
  await openSignedIn({ at: '/recipe/edit/new' });
  await press('Templates');
  await press(/^Slack to email/);
  await see('{{digest_frequency}}');
  // Nothing has been typed yet, but the template's text already counts as an unsaved change.
  act(() => router.back());
  await press('Keep editing');

  await press('Next: variables');
  await press('Slider');
  await fill('Step', '0.5');
  await press('Next: review');
  await see('gmail');
  await press(/^Unlisted/, 'radio');
  await press('Basic information');
  await fill('Title *', 'Channel digest');
  await fill('Add a tag', 'due tomorow');
  await press('Add');
  // iOS corrects the last word only when the field loses the focus, here to the button.
  await see(Platform.OS === 'ios' ? 'due tomorrow' : 'due tomorow');
  // Adding a tag must leave a field focused, so that the keyboard stays open for the next one.
  expect(focusedInput()).not.toBeNull();
  await press('Publish Recipe');
  await see('Channel digest is published');
  await press(/^Share\. /);
  // The address comes from the title: `Channel digest` becomes `channel-digest`.
  expect(JSON.stringify(device.shared)).toContain('/r/channel-digest');
  await press(/^View\. /);
  await see('Run recipe');
});
