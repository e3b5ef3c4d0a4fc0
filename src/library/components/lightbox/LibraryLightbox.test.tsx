/*
 * Renders the lightbox three times to check that it remembers a file's latest version after the
 * file has left the list, while `shown` stays the old object throughout.
 */
import { screen } from '@testing-library/react-native';
import { readGalleryAsset } from '@/library/data/galleryAsset';
import { renderUi } from '@/testing/renderUi';
import { LibraryLightbox } from './LibraryLightbox';

test('a renamed file keeps its new name on screen, even if it no longer matches the search', async () => {
  const found = readGalleryAsset({ id: 'a', title: 'Scan 17' });
  const lightbox = (...assets: (typeof found)[]) => (
    <LibraryLightbox
      assets={assets}
      shown={found}
      total={assets.length}
      onShow={() => {}}
      onRequestMore={() => {}}
    />
  );
  const { rerender } = await renderUi(lightbox(found));
  // This render must come first, as the lightbox learns the new title from the list.
  await rerender(lightbox({ ...found, title: 'Guide' }));
  await rerender(lightbox());
  expect(screen.getByRole('heading', { name: 'Guide' })).toBeTruthy();
  expect(screen.getByDisplayValue('Guide')).toBeTruthy();
  // With an empty list and a total of 0, position and count still come out as 1.
  expect(screen.getByText('1 / 1')).toBeTruthy();
});
