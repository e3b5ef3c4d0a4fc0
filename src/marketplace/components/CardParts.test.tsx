/*
 * Checks the order in which a cover falls back: small picture, full picture, emblem. The test
 * calls the picture's `onError` itself and walks the chain twice, as a refresh must start it
 * again.
 */
import { act, screen } from '@testing-library/react-native';
import { RemoteImage } from '@/services/device/media/RemoteImage';
import { renderUi } from '@/testing/renderUi';
import { Text } from '@/ui/controls/Text';
import { refreshCount } from '@/ui/list/useRefresh';
import { CardCover } from './CardParts';

const [SMALL, FULL] = ['https://a.test/small.png', 'https://a.test/full.png'];
const cover = (id: string) => (
  <CardCover id={id} uri={SMALL} originalUri={FULL} fallback={<Text>Emblem</Text>} />
);
const picture = () => screen.UNSAFE_getByType(RemoteImage).props;

test('if a cover fails, the full picture is shown and then an emblem, until a refresh or another record', async () => {
  await renderUi(cover('one'));
  const fail = () => {
    // `picture()` is read again for each step, because an `onError` only knows the failures of the
    // render it came from.
    for (const uri of [SMALL, FULL]) {
      expect(picture().source.uri).toBe(uri);
      act(picture().onError);
    }
    // The cover is `aria-hidden`, so without this option the query would skip the emblem.
    expect(screen.getByText('Emblem', { includeHiddenElements: true })).toBeTruthy();
  };
  fail();
  act(() => refreshCount.set((count) => count + 1));
  fail();

  // Both pictures have just failed and their addresses stay the same, so only the new id can bring
  // the small one back.
  screen.rerender(cover('other'));
  expect(picture().source.uri).toBe(SMALL);
});
