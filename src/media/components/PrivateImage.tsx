import { RemoteImage } from '@/services/device/media/RemoteImage';
import type { RemoteImageProps } from '@/services/device/media/RemoteImage.types';
import type { PrivateImages } from './usePrivateImages';

type PrivateImageProps = Pick<
  RemoteImageProps,
  'alt' | 'fit' | 'fadeMs' | 'isZoomable' | 'onLoad' | 'onError' | 'style'
> & {
  images: PrivateImages;
  url: string;
  /** A smaller version, which is shown instead. */
  preview?: string;
};

/** An image whose link may expire. `images` then requests a new one, unless the caller has its own `onError`. */
export function PrivateImage({ images, url, preview = url, onError, ...image }: PrivateImageProps) {
  return (
    <RemoteImage
      key={images.attemptOf(url)}
      {...image}
      source={images.sourceOf(url, preview)}
      cachePolicy={images.cachePolicyOf(url)}
      recyclingKey={images.recyclingKeyOf(preview)}
      onError={onError ?? (() => images.reportFailure(url))}
    />
  );
}
