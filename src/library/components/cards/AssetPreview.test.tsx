/*
 * Checks when `AssetPreview` keeps its picture and when it tries again after its link or the
 * access token has changed. No picture is really loaded: the tests take the props of the latest
 * `RemoteImage` call and run `onLoad` or `onError` themselves.
 */
import { act } from '@testing-library/react-native';
import { readGalleryAsset } from '@/library/data/galleryAsset';
import { RemoteImage } from '@/services/device/media/RemoteImage';
import { AuthContext, type AuthState } from '@/services/session/AuthContext';
import { renderUi } from '@/testing/renderUi';
import { SkeletonBox } from '@/ui/SkeletonBox';
import { AssetPreview } from './AssetPreview';

jest.mock('@/services/device/media/RemoteImage', () => ({ RemoteImage: jest.fn(() => null) }));
// As a mock, the skeleton can be checked by whether it was rendered at all.
jest.mock('@/ui/SkeletonBox', () => ({ SkeletonBox: jest.fn(() => null) }));

const preview = (thumbnail_url: string, access_token = 'token') => (
  <AuthContext value={{ session: { access_token, user: { id: 'user' } } } as AuthState}>
    <AssetPreview asset={readGalleryAsset({ id: 'a', asset_type: 'image', thumbnail_url })} />
  </AuthContext>
);
const signedLink = (token: string) => `https://a.test/storage/v1/object/sign/gallery/dusk.jpg?token=${token}`;

// The first render does draw the skeleton, so its calls are cleared after the picture has loaded.
// Only calls caused by the new link are left to count.
test('a picture that has loaded stays visible when the next listing signs its link anew', async () => {
  const { rerender } = await renderUi(preview(signedLink('one')));
  await act(async () => jest.mocked(RemoteImage).mock.lastCall?.[0].onLoad?.({ width: 1, height: 1 }));
  jest.mocked(SkeletonBox).mockClear();
  await rerender(preview(signedLink('two')));
  expect(SkeletonBox).not.toHaveBeenCalled();
});

// The first case changes only the link. The second keeps the link and changes the token from "old"
// to the default of `preview`.
test.each([
  ['link', preview(signedLink('one')), preview(signedLink('two'))],
  ['access token', preview('/api/gallery/assets/a/content', 'old'), preview('/api/gallery/assets/a/content')],
])('a picture that has failed is loaded again with a new %s', async (_what, before, after) => {
  const { rerender, queryByText } = await renderUi(before);
  await act(async () => jest.mocked(RemoteImage).mock.lastCall?.[0].onError?.());
  expect(queryByText('Unavailable')).toBeTruthy();
  await rerender(after);
  expect(queryByText('Unavailable')).toBeNull();
});
