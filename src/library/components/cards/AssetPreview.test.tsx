import { act } from '@testing-library/react-native';
import { readGalleryAsset } from '@/library/data/galleryAsset';
import { RemoteImage } from '@/services/device/media/RemoteImage';
import { renderUi } from '@/testing/renderUi';
import { SkeletonBox } from '@/ui/SkeletonBox';
import { AssetPreview } from './AssetPreview';

jest.mock('@/services/device/media/RemoteImage', () => ({ RemoteImage: jest.fn(() => null) }));
jest.mock('@/ui/SkeletonBox', () => ({ SkeletonBox: jest.fn(() => null) }));

test('a picture that has loaded stays visible when the next listing signs its link anew', async () => {
  const preview = (token: string) => {
    const thumbnail_url = `https://a.test/storage/v1/object/sign/gallery/dusk.jpg?token=${token}`;
    return <AssetPreview asset={readGalleryAsset({ id: 'a', asset_type: 'image', thumbnail_url })} />;
  };
  const { rerender } = await renderUi(preview('one'));
  await act(async () => jest.mocked(RemoteImage).mock.lastCall?.[0].onLoad?.({ width: 1, height: 1 }));
  jest.mocked(SkeletonBox).mockClear();
  await rerender(preview('two'));
  expect(SkeletonBox).not.toHaveBeenCalled();
});
