import { act, screen } from '@testing-library/react-native';
import { router } from 'expo-router';
import { initialWindowMetrics } from 'react-native-safe-area-context';
import { findComposer, say } from './kit/composer';
import { until } from './kit/until';
import { goTo, openSignedIn, press, see, showKeyboard } from './kit/walk';

/** Returns the distance between the bottom of the screen and the part that contains the composer. */
async function composerBottom() {
  let bottom = 0;
  for (let view = (await findComposer()).parent; view; view = view.parent) {
    const type: unknown = view.type;
    if (typeof type !== 'string') continue;
    bottom += view.props.jestAnimatedStyle?.value?.bottom ?? 0;
    // This view adds the safe area's inset at each edge that it names.
    if (type === 'RNCSafeAreaView' && view.props.edges.bottom !== 'off')
      bottom += initialWindowMetrics?.insets.bottom ?? 0;
  }
  return bottom;
}

test('a document opens only after the screen above its chat has closed, and the composer stays above the keyboard', async () => {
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
