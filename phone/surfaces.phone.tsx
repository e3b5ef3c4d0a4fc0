import { act, screen } from '@testing-library/react-native';
import { router } from 'expo-router';
import { findComposer, say } from './kit/composer';
import { until } from './kit/until';
import { goTo, openSignedIn, press, see, showKeyboard } from './kit/walk';

/** How far the part of the screen that holds the composer ends above the bottom. */
async function composerBottom() {
  for (let view = (await findComposer()).parent; view; view = view.parent) {
    const bottom = view.props.jestAnimatedStyle?.value?.bottom;
    if (bottom !== undefined) return bottom;
  }
}

test('a document waits for the screen above its chat, and leaves the keyboard to the composer', async () => {
  await openSignedIn();
  await say('document');
  goTo('/recipe/edit/new');
  const covered = { includeHiddenElements: true };
  await until('the end of the reply', () => screen.queryByText(/it’s yours now/, covered));
  act(() => router.back());
  await see('Lip balm');

  await press('Close canvas');
  showKeyboard(300);
  expect(await composerBottom()).toBe(300);
});
